export type StartUpScreen = 'checking-session' | 'onboarding' | 'empty' | 'loading' | 'no-connection' | 'main';

export interface StartUp {
  /** What has already been shown since the login. The main screens hold sales in progress, so they stay from then on. */
  reached: 'onboarding' | 'main' | null;
  /** This machine is still asked whether it can work with the login without a connection. */
  isCheckingOfflineSession: boolean;
  /** Null when nobody waits for the companies: only an owner's are needed, and only from the server. */
  companies: OwnCompanies | null;
  /** The companies have been awaited long enough to say so. */
  isWaitLong: boolean;
}

/** `none` only when the server itself said so. */
export type OwnCompanies = 'pending' | 'none' | 'some' | 'failed';

/** What someone who is logged in sees. */
export function startUpScreen({ reached, isCheckingOfflineSession, companies, isWaitLong }: StartUp): StartUpScreen {
  if (reached === 'onboarding') return 'onboarding';
  if (reached === null && isCheckingOfflineSession) return 'checking-session';
  if (companies === 'none') return 'onboarding';
  if (reached === 'main') return 'main';
  if (companies === 'pending') return isWaitLong ? 'loading' : 'empty';
  return companies === 'failed' ? 'no-connection' : 'main';
}
