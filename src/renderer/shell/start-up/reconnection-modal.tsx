import { useEffect, useState } from 'react';
import { startBackendMonitor } from '../../data/backend-status.ts';
import { reconnect } from '../../data/session/reconnect.ts';
import { lazyDialog } from '../lazy-dialog.tsx';
import { toast } from '../ui/toast.ts';
import { ClockNotice } from './clock-notice.tsx';
import { DatabaseNotice } from './database-notice.tsx';
import { OfflineConflictsNotice } from './offline-conflicts-notice.tsx';
import { onReconnectNow, reconnectNow } from './reconnect-now.ts';
import { RefusalNotice } from './refusal-notice.tsx';
import { useOthersRegister } from './use-others-register.ts';
import { useReconnection } from './use-reconnection.ts';
import { useServerReturn } from './use-server-return.ts';

const LoginAgainDialog = lazyDialog(() => import('./login-again-dialog.tsx'), 'LoginAgainDialog');

/** Follows the server in the desktop edition, and turns a login made without it into a real one when it is back. */
export function ReconnectionModal() {
  return (
    <>
      <RefusalNotice />
      <DatabaseNotice />
      <ClockNotice />
      <OfflineConflictsNotice />
      <Reconnection />
    </>
  );
}

/** Its news are toasts: a dialog would take the keys that are meant for the sale. */
function Reconnection() {
  const { reconnection, postpone, end } = useReconnection();
  const [isLoggingIn, setLoggingIn] = useState(false);
  useServerReturn(reconnection !== 'running');
  useOthersRegister();
  useEffect(startBackendMonitor, []);

  const step = typeof reconnection === 'number' ? 'countdown' : reconnection;
  useEffect(() => {
    if (step === 'countdown') {
      toast.lastingInfo(
        toastId(step),
        'Servidor disponível',
        `Reconectando automaticamente em ${reconnection}s. O que está aberto continua aberto.`,
        { no: { label: 'Agora não', run: postpone }, yes: { label: 'Reconectar agora', run: reconnectNow } },
      );
    } else if (step === 'running') {
      toast.lastingInfo(toastId(step), 'Reconectando...', 'Sincronizando sua sessão, aguarde');
    } else if (step === 'refused' && !isLoggingIn) {
      toast.lastingError(
        toastId(step),
        'O servidor não aceitou seu login',
        'Sua senha pode ter mudado. Entre de novo para enviar o que foi feito sem conexão; nada se perde.',
        { label: 'Entrar', run: () => setLoggingIn(true) },
      );
    }
  }, [reconnection, isLoggingIn]);
  useEffect(() => () => void toast.dismiss(toastId(step)), [step]);
  useEffect(() => (step === 'refused' ? onReconnectNow(() => setLoggingIn(true)) : undefined), [step]);

  if (!isLoggingIn) return null;
  return (
    <LoginAgainDialog
      title="Entrar de novo"
      subtitle="O que está aberto na tela continua aberto"
      logIn={reconnect}
      leaving={{ text: 'Cancelar', run: () => setLoggingIn(false) }}
      onUnavailable={() => setLoggingIn(false)}
      onLoggedIn={() => {
        setLoggingIn(false);
        end();
      }}
    />
  );
}

function toastId(step: string | null): string {
  return `reconnection-${step}`;
}
