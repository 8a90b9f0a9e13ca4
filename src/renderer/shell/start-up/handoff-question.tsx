import { getStoredUser } from '../../data/session/session.ts';
import { clearSession, storeSession } from '../../data/session/session-store.ts';
import { useStore } from '../store.ts';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../ui/dialogs/confirmation.tsx';
import { dropAuthHandoff, offeredLogin } from './session-handoff.ts';

/** Asks before a login handed on in the address replaces the one of somebody else. */
export function HandoffQuestion() {
  const handoff = useStore(offeredLogin);
  if (!handoff) return null;

  const change = () => {
    dropAuthHandoff();
    clearSession({ keepsSales: true });
    storeSession(handoff);
    location.reload();
  };
  const newUser = fullName(handoff.user);
  return (
    <Confirmation
      open
      onOpenChange={dropAuthHandoff}
      title={`Entrar como ${newUser}?`}
      description={`O link que você abriu traz o login de ${newUser}. Quem está usando o sistema agora é ${fullName(getStoredUser())}. Uma venda em andamento continua no balcão.`}
    >
      <ConfirmationCancel>Continuar como estou</ConfirmationCancel>
      <ConfirmationAction onClick={change}>Trocar de usuário</ConfirmationAction>
    </Confirmation>
  );
}

function fullName(user: { nome: string; sobrenome?: string | null } | null): string {
  return [user?.nome, user?.sobrenome].filter(Boolean).join(' ');
}
