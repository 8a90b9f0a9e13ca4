import { useEffect } from 'react';
import { leaveExpiredSession } from '../../data/session/logout.ts';
import { renewLogin } from '../../data/session/reconnect.ts';
import { awaitsLogin } from '../../data/session/session.ts';
import { useDialogTurn } from '../keys/dialog-turn.ts';
import { leaveEverything } from '../leaving.ts';
import { ringForHelp } from '../live/watched-board.ts';
import { toast } from '../ui/toast.ts';
import { LoginAgainDialog } from './login-again-dialog.tsx';

/** Over a page that outlives its login: its user logs in, and can save what was typed. A board rings for somebody who does. */
export function ExpiredLoginDialog() {
  const isOpen = useDialogTurn(awaitsLogin(), { goesFirst: true });
  useEffect(() => {
    if (!isOpen) return;
    toast.dismissPassingErrors();
    return ringForHelp();
  }, [isOpen]);
  if (!isOpen) return null;
  return (
    <LoginAgainDialog
      title="Sessão expirada"
      subtitle="Faça login novamente. Nada se perde."
      logIn={renewLogin}
      leaving={{ text: 'Sair', run: () => leaveEverything(leaveExpiredSession), isFinal: true }}
    />
  );
}
