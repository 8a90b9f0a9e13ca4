/** The host's own calls: application, database file, updates. */
export interface HostBridge {
  getAppInfo(): Promise<AppInfo>;
  getLocalDbInfo(): Promise<{ path: string }>;
  getUpdateStatus(): Promise<DesktopUpdateState>;
  checkForUpdates(): Promise<UpdateAnswer>;
  installUpdate(): Promise<UpdateAnswer>;
  getForceReinstallStatus(): Promise<DesktopForceReinstallState>;
  forceReinstall(): Promise<ForceReinstallAnswer>;
  /** Ends every connection of the page, also those that wait for an answer that never comes. The page stays. */
  renewConnections(): Promise<void>;
}

/** The local setting that holds what the user has to know of a recovered database, until the interface has told it. */
export const RECOVERY_NEWS = 'banco_recuperado';

/** Why nothing can be stored here. The interface knows the failure by these words: only they cross the bridge. */
export const DISK_FULL = 'O disco deste computador está cheio. Libere espaço e tente de novo.';

export const hostChannels = {
  getAppInfo: 'desktop:get-app-info',
  getLocalDbInfo: 'desktop:get-local-db-info',
  getUpdateStatus: 'desktop:get-update-status',
  checkForUpdates: 'desktop:check-for-updates',
  installUpdate: 'desktop:install-update',
  getForceReinstallStatus: 'desktop:get-force-reinstall-status',
  forceReinstall: 'desktop:force-reinstall',
  renewConnections: 'desktop:renew-connections',
} as const satisfies Record<keyof HostBridge, string>;

export interface AppInfo {
  isDesktop: true;
  version: string;
  /** Platform identifier of the host process, `win32` on Windows. */
  platform: string;
}

export interface DesktopUpdateState {
  /** True only in the installed application. */
  supported: boolean;
  currentVersion: string;
  checking: boolean;
  available: boolean;
  downloading: boolean;
  /** Ready to install. */
  downloaded: boolean;
  progressPercent: number;
  latestVersion: string | null;
  error: string | null;
  /** Milliseconds since the epoch. */
  lastCheckedAt: number | null;
}

export interface UpdateAnswer {
  ok: boolean;
  error: string | null;
  status: DesktopUpdateState;
}

export interface DesktopForceReinstallState {
  /** True only in the installed application. */
  supported: boolean;
  currentVersion: string;
  downloading: boolean;
  progressPercent: number;
  error: string | null;
}

export interface ForceReinstallAnswer {
  ok: boolean;
  error: string | null;
  status: DesktopForceReinstallState;
}
