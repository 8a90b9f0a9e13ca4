import { Link2, LoaderCircle, RefreshCw, Store, Unlink, UtensilsCrossed } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { IfoodStorePanel } from '../ifood/ifood-store-panel.tsx';
import type { IntegracaoIfood } from '../ifood/integracao-ifood-record.ts';
import { IfoodConnectDialog } from './ifood-connect-dialog.tsx';
import { IntegrationCard, type LinkState } from './integration-card.tsx';
import { type IfoodLink, useIfoodLink } from './use-ifood-link.ts';

/** The card, and in a row of its own below it the store's panel. */
export function IfoodCard() {
  const link = useIfoodLink();
  const [isConnecting, setConnecting] = useState(false);
  const [showsStore, setShowsStore] = useState(false);
  const { status, message } = link;
  if (isConnecting && status.conectado) setConnecting(false);

  function connect() {
    link.clearMessage();
    setConnecting(true);
  }

  return (
    <>
      <IntegrationCard
        icon={UtensilsCrossed}
        title="iFood"
        state={link.isLoading ? null : linkStateOf(status)}
        tool={(status.conectado || status.ativo) && <SyncButton link={link} />}
        hints={HINTS}
      >
        {link.isUnknown && <UnknownStatus link={link} />}
        {message && <Notice tone={message.tone}>{message.text}</Notice>}
        {status.conectado ? (
          <div className="flex justify-end gap-2">
            {status.merchant_vinculado && (
              <Button
                icon={<Store />}
                aria-expanded={showsStore}
                className="flex-1"
                onClick={() => setShowsStore(!showsStore)}
              >
                Gerenciar loja
              </Button>
            )}
            <IconButton
              label="Desconectar iFood"
              variant="danger-outline"
              disabled={link.isRunning('remove')}
              onClick={link.remove}
            >
              {link.isRunning('remove') ? <LoaderCircle className="animate-spin" /> : <Unlink />}
            </IconButton>
          </div>
        ) : (
          <Button variant="primary" icon={<Link2 />} onClick={connect}>
            Conectar com iFood
          </Button>
        )}
      </IntegrationCard>
      {status.conectado && showsStore && (
        <div className="col-span-full min-w-0">
          <IfoodStorePanel />
        </div>
      )}
      {isConnecting && <IfoodConnectDialog link={link} onClose={() => setConnecting(false)} />}
    </>
  );
}

const HINTS = [
  'Gere o código e autorize no portal do iFood',
  'Cole o authorization code no Tolvarin',
  'Pedidos caem automaticamente na tela de delivery',
];

function linkStateOf({ conectado, merchant_vinculado, merchant_name, merchant_id }: IntegracaoIfood): LinkState {
  if (!conectado)
    return { isConnected: false, badge: 'Pendente', headline: 'Nenhuma loja conectada', detail: 'Status: PENDENTE' };
  return {
    isConnected: true,
    badge: 'Conectado',
    headline: merchant_vinculado ? `Loja: ${merchant_name || merchant_id}` : 'Conectado',
    detail: merchant_vinculado
      ? 'Pedidos sendo importados automaticamente'
      : 'Pedidos sendo importados — detalhes da loja pendentes (módulo Merchant aguardando homologação)',
  };
}

function SyncButton({ link }: { link: IfoodLink }) {
  const isRunning = link.isRunning('sync');
  const label = link.status.conectado ? 'Sincronizar pedidos' : 'Tentar novamente vincular a loja';
  return (
    <IconButton label={label} disabled={isRunning} onClick={link.sync}>
      <RefreshCw className={isRunning ? 'animate-spin' : undefined} />
    </IconButton>
  );
}

/** A store that is linked looks like one that isn't until its status has been read. */
function UnknownStatus({ link }: { link: IfoodLink }) {
  return (
    <Notice tone="danger">
      <div className="flex flex-wrap items-center justify-between gap-2">
        Não foi possível consultar a integração.
        <Button size="sm" busy={link.isReading} onClick={link.readAgain}>
          Tentar Novamente
        </Button>
      </div>
    </Notice>
  );
}
