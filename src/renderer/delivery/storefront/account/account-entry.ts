/** What is typed into the account's sheets, and what they answer. */
export interface AccountEntry {
  modo: 'login' | 'cadastro';
  nome: string;
  telefone: string;
  senha: string;
  erro: string;
  isLoggingIn: boolean;

  /** Confirms a sign-up. */
  codigo: string;
  erroCodigo: string;
  isConfirming: boolean;
  /** A confirmation was sent whose answer never came. */
  mayBeConfirmed: boolean;

  codigoRedefinicao: string;
  novaSenha: string;
  confirmarNovaSenha: string;
  erroRedefinicao: string;
  isResetting: boolean;

  /** What the error dialog says. */
  recusa: { title: string; description: string; offersReset: boolean } | null;
}

export const emptyAccountEntry: AccountEntry = {
  modo: 'login',
  nome: '',
  telefone: '',
  senha: '',
  erro: '',
  isLoggingIn: false,
  codigo: '',
  erroCodigo: '',
  isConfirming: false,
  mayBeConfirmed: false,
  codigoRedefinicao: '',
  novaSenha: '',
  confirmarNovaSenha: '',
  erroRedefinicao: '',
  isResetting: false,
  recusa: null,
};
