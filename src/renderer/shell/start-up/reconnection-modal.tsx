import { LoaderCircle, RefreshCw, Wifi } from 'lucide-react';
import { useEffect } from 'react';
import { startBackendMonitor } from '../../data/backend-status.ts';
import { Button } from '../ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../ui/dialogs/confirmation.tsx';
import { Notice } from '../ui/notice.tsx';
import { useReconnection } from './use-reconnection.ts';
import { useRefusalNotice } from './use-refusal-notice.ts';
import { useServerReturn } from './use-server-return.ts';

/** Follows the server in the desktop edition, and turns a login made without it into a real one when it is back. */
export function ReconnectionModal() {
  const [reconnection, setReconnection] = useReconnection();
  useRefusalNotice();
  useServerReturn(reconnection !== 'running');
  useEffect(startBackendMonitor, []);

  if (reconnection === null) return null;
  if (reconnection === 'running') return <Reconnecting />;
  return (
    <Confirmation
      open
      onOpenChange={() => setReconnection(null)}
      title="Servidor disponível"
      description={
        <>
          <p className="flex items-center gap-2 font-medium text-success-ink">
            <Wifi className="size-5" />
            Sua conexão foi restaurada
          </p>
          <p className="mt-3">Vamos reconectar sua sessão para sincronizar as vendas realizadas offline.</p>
          <Notice tone="warning" className="mt-3">
            Certifique-se de que não há uma venda em andamento.
          </Notice>
          <p className="mt-3 text-ink">
            Reconectando automaticamente em <strong className="money text-base font-semibold">{reconnection}s</strong>
          </p>
        </>
      }
    >
      <ConfirmationCancel>Agora não</ConfirmationCancel>
      <Button variant="primary" icon={<RefreshCw />} onClick={() => setReconnection('running')}>
        Reconectar agora
      </Button>
    </Confirmation>
  );
}

function Reconnecting() {
  return (
    <Confirmation
      open
      title="Reconectando..."
      description={
        <>
          <p className="flex items-center gap-2">
            <LoaderCircle className="size-5 animate-spin text-accent" />
            Sincronizando sua sessão, aguarde
          </p>
          <div className="mt-4 h-2 animate-pulse rounded-full bg-accent" />
          <p className="mt-3">Isso pode levar alguns segundos...</p>
        </>
      }
    >
      {null}
    </Confirmation>
  );
}
