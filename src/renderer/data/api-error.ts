/** Shows an error to the user: a title and what there is to say about it. */
type ShowError = (title: string, description: string) => unknown;

/** Tells in one toast why a call failed; `showError` is the toast's own, `toast.error`. */
export function toastApiError(showError: ShowError, error: unknown, title = 'Erro', fallback?: string): void {
  const { mensagem, detalhe } = answerOf(error);
  showError(mensagem && detalhe ? mensagem : title, detalhe || apiErrorMessage(error, fallback));
}

/** Why a call failed, as the server puts it; else the error's own message. */
export function apiErrorMessage(error: unknown, fallback?: string): string {
  return answerOf(error).mensagem || textOf(error, 'message') || fallback || 'Ocorreu um erro.';
}

/** What the server says about a refused call; without words of its own, the fallback. */
export function refusalMessage(error: unknown, fallback: string): string {
  return answerOf(error).mensagem || fallback;
}

function answerOf(error: unknown): { mensagem: string; detalhe: string } {
  const body = fieldOf(fieldOf(error, 'response'), 'data');
  return { mensagem: textOf(body, 'mensagem'), detalhe: textOf(body, 'detalhe') };
}

function textOf(value: unknown, name: string): string {
  const text = fieldOf(value, name);
  return typeof text === 'string' ? text : '';
}

function fieldOf(value: unknown, name: string): unknown {
  return (value as Record<string, unknown> | null | undefined)?.[name];
}
