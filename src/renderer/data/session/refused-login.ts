const KEY = 'loginRecusado';

/** The server no longer takes what the host keeps of this user's login, so nothing tries it again by itself. */
export function noteRefusedLogin(userId: string): void {
  localStorage.setItem(KEY, userId);
}

export function isLoginRefused(userId: string | undefined): boolean {
  return userId !== undefined && localStorage.getItem(KEY) === userId;
}

export function forgetRefusedLogin(userId: string): void {
  if (isLoginRefused(userId)) localStorage.removeItem(KEY);
}
