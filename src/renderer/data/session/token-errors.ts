const TOKEN_ERRORS = ['TOKEN_INVALIDO', 'TOKEN_EXPIRADO', 'TOKEN_NAO_FORNECIDO', 'TOKEN_NAO_CONFERE'];
const SIGN_IN_PATHS = ['auth/login', 'auth/cadastro', 'auth/criar-conta'];

/** What a refusal means for the session: the server no longer knows it, or it is over and the server needs no word of it. */
export function sessionEndAfter(refusal: { status: number; erro: unknown; path: string }): 'logout' | 'expire' | null {
  const { status, erro, path } = refusal;
  if (!isTokenError(erro) || isPublicDelivery(path) || path.includes('auth/logout')) return null;
  if (status === 403) return 'expire';
  if (status !== 401 || SIGN_IN_PATHS.some((signIn) => path.includes(signIn))) return null;
  return erro === 'TOKEN_EXPIRADO' ? 'expire' : 'logout';
}

export function isTokenError(erro: unknown): boolean {
  return TOKEN_ERRORS.includes(String(erro));
}

/** The storefront's customers have tokens of their own, and no company or station. */
export function isPublicDelivery(path: string): boolean {
  return path.includes('/delivery/publico/');
}
