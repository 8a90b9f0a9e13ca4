/** Shows an error to the user: a title and what there is to say about it. */
type ShowError = (title: string, description: string) => unknown;

/** Tells in one toast why a call failed; `showError` is the toast's own, `toast.error`. */
export function toastApiError(showError: ShowError, error: unknown, title = 'Erro', fallback?: string): void {
  const { mensagem, detalhe } = answerOf(error);
  showError(mensagem && detalhe ? mensagem : title, detalhe || apiErrorMessage(error, fallback));
}

/** Why a call failed, as the server puts it; else the error's own message. */
export function apiErrorMessage(error: unknown, fallback?: string): string {
  return answerOf(error).mensagem || ownMessage(error) || fallback || 'Ocorreu um erro.';
}

/** The same, with the server's more exact words where it has them. */
export function apiErrorDetail(error: unknown, fallback?: string): string {
  return answerOf(error).detalhe || apiErrorMessage(error, fallback);
}

/** What the server says about a refused call; without words of its own, the fallback. */
export function refusalMessage(error: unknown, fallback: string): string {
  return answerOf(error).mensagem || fallback;
}

/**
 * True unless the write was refused: it may have been carried out, and only the answer lost. Customers' pages ask this too, whose
 * errors aren't axios's.
 */
export function mayHaveBeenTaken(error: unknown): boolean {
  return Number(fieldOf(fieldOf(error, 'response'), 'status') ?? 500) >= 500;
}

/** Ours are worded for the user. What the browser throws by itself is in English, and tells a cashier nothing. */
function ownMessage(error: unknown): string {
  const builtIn = [TypeError, RangeError, SyntaxError, ReferenceError, URIError, DOMException, AggregateError];
  return builtIn.some((kind) => error instanceof kind) ? '' : textOf(error, 'message');
}

function answerOf(error: unknown): { mensagem: string; detalhe: string } {
  const body = fieldOf(fieldOf(error, 'response'), 'data');
  return { mensagem: textOf(body, 'mensagem'), detalhe: textOf(body, 'detalhe') };
}

function textOf(value: unknown, name: string): string {
  const text = fieldOf(value, name);
  return typeof text === 'string' && text.trim() ? text : '';
}

function fieldOf(value: unknown, name: string): unknown {
  return (value as Record<string, unknown> | null | undefined)?.[name];
}
