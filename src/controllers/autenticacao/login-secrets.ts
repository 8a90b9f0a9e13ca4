// What the host keeps about logins lies among the local settings and tables, which the page can read and write.

/** The settings that hold passwords, which no call but `getCredenciaisReconexao` gives away. */
export const PASSWORD_KEY_PREFIX = 'recon_password:';

export function isSecretSetting(chave: unknown): boolean {
  return typeof chave !== 'string' || chave.startsWith(PASSWORD_KEY_PREFIX);
}

/** Who logged in last, and with what: only a login changes these. */
export function isLoginSetting(chave: unknown): boolean {
  return typeof chave !== 'string' || /^(ultimo_usuario_id$|recon_|login_identifier:)/.test(chave);
}

/** With its hash, a short password can be found by trying. */
export function isSecretColumn(table: string, column: string): boolean {
  return (table === 'usuarios' || table === 'colaboradores') && /^senha_(hash|salt)$/i.test(column);
}
