import { CloudOff, LockKeyhole } from 'lucide-react';
import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { Redirect } from 'wouter';
import { useBackendStatus } from '../../data/backend-status.ts';
import type { PermissionCode } from '../../data/session/permission-code.ts';
import { getStoredUser, type StoredUser } from '../../data/session/session.ts';
import { isDialogOpen, subscribeDialogs } from '../keys/open-dialogs.ts';
import { WaitingPage } from '../start-up/waiting-page.tsx';
import { useStore } from '../store.ts';
import { isWorkTyped, works } from '../typed-work.ts';
import { useUserMenus } from '../use-user-menus.ts';
import { BlockedScreen } from './blocked-screen.tsx';
import { MenusFailure } from './menus-failure.tsx';
import { isPathBlockedOffline } from './offline-availability.ts';
import { routeAccess } from './route-permissions.ts';

interface RouteGuardProps {
  path: string;
  /** The screen at this path. */
  children: ReactNode;
}

/** Shows a screen only to those who may use it, and only while it can be used. */
export function RouteGuard({ path, children }: RouteGuardProps) {
  const isUnavailable = useIsUnavailable(path);
  const user = getStoredUser();
  if (!user) return null;
  if (isUnavailable) {
    return (
      <BlockedScreen
        icon={<CloudOff />}
        title="Indisponível offline"
        text="Esta área não está disponível no modo offline do desktop."
      />
    );
  }

  const access = routeAccess(path, user);
  if (access === 'open') return children;
  if (access === 'home') return <Redirect to="/" />;
  if (access === 'denied') return <AccessDenied user={user} />;
  return (
    <PermissionGate requiredPermissions={access.codes} user={user}>
      {children}
    </PermissionGate>
  );
}

/**
 * True for a screen that needs the server, while that is away. One that was open before stays as long as typed work or a dialog
 * would go with it: a payment may be under way. A dialog that opens later, as those of the shell do, brings no screen back.
 */
function useIsUnavailable(path: string): boolean {
  const { isBackendOnline } = useBackendStatus();
  useStore(works);
  const isDialogShown = useSyncExternalStore(subscribeDialogs, isDialogOpen);
  const [openPath, setOpenPath] = useState<string | null>(null);
  const isHeld = path === openPath && (isWorkTyped() || isDialogShown);
  const isUnavailable = isPathBlockedOffline(path, isBackendOnline) && !isHeld;
  const nextOpen = isUnavailable ? null : path;
  if (nextOpen !== openPath) setOpenPath(nextOpen);
  return isUnavailable;
}

interface PermissionGateProps {
  /** One of them is enough. */
  requiredPermissions: readonly PermissionCode[];
  user: StoredUser;
  children: ReactNode;
}

function PermissionGate({ requiredPermissions, user, children }: PermissionGateProps) {
  const { data: menus, isPending, hasFailed } = useUserMenus({ evenWithoutCompany: true });
  if (isPending) return <WaitingPage>Verificando permissões...</WaitingPage>;
  if (hasFailed) {
    return (
      <main className="grid min-h-dvh place-content-center">
        <MenusFailure evenWithoutCompany />
      </main>
    );
  }
  if (menus?.permissoes.some((code) => requiredPermissions.includes(code))) return children;
  return <AccessDenied user={user} codes={requiredPermissions} />;
}

function AccessDenied({ user, codes = [] }: { user: StoredUser; codes?: readonly PermissionCode[] }) {
  const needed = codes.length > 0 ? [`Permissões necessárias: ${codes.join(', ')}`] : [];
  return (
    <BlockedScreen
      icon={<LockKeyhole />}
      title="Acesso Negado"
      text="Você não tem permissão para acessar esta página."
      details={[...needed, `Papel atual: ${user.papel ?? ''}`]}
    />
  );
}
