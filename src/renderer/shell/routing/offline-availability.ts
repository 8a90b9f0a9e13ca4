import { getBackendStatus } from '../../data/backend-status.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { isOfflineSession } from '../../data/session/session.ts';
import type { Tone } from '../ui/tone.ts';
import { menuTable } from './menu-table.ts';
import { comparablePath } from './route-path.ts';

// `online` is whether the server answers; what isn't given is what the desktop edition knows of it.

export function isMenuBlockedOffline(key: string | undefined, online?: boolean): boolean {
  return key !== undefined && isDesktopOffline(online) && !OFFLINE_MENU_KEYS.includes(key);
}

/** A path that no menu leads to stays open. */
export function isPathBlockedOffline(path: string, online?: boolean): boolean {
  const opened = comparablePath(path);
  if (OFFLINE_ALWAYS_PATHS.includes(opened)) return false;
  return isMenuBlockedOffline(menuTable.find(({ href }) => href === opened)?.key, online);
}

export function connectionBadge(online?: boolean): { label: string; tone: Tone } {
  if (isDesktopOfflineSession()) return { label: 'Sessao off', tone: 'warning' };
  return isDesktopOffline(online) ? { label: 'Offline', tone: 'danger' } : { label: 'Online', tone: 'success' };
}

/** True while the desktop edition works without the server. A browser never does. */
export function isDesktopOffline(online: boolean = getBackendStatus().isBackendOnline): boolean {
  return isDesktopApp() && (isOfflineSession() || !online);
}

/** True after a login without a connection, also when the server answers again. */
export function isDesktopOfflineSession(): boolean {
  return isDesktopApp() && isOfflineSession();
}

export function isDesktopApp(): boolean {
  return getDesktopBridge() !== undefined;
}

const OFFLINE_MENU_KEYS = [
  'vender',
  'busca_vendas',
  'produtos',
  'clientes',
  'comandas',
  'cozinha',
  'config_empresa',
  'orcamentos',
];

const OFFLINE_ALWAYS_PATHS = [
  '/',
  '/sistema',
  '/pos',
  '/buscar-vendas',
  '/clientes',
  '/comandas',
  '/cozinha',
  '/configuracoes/empresa',
  '/orcamentos',
  '/orcamentos/novo',
];
