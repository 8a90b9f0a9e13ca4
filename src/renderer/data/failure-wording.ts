import type { AxiosError } from 'axios';

/** An answer with its status, or none. The codes are axios's own, which customers' pages do without. */
interface Failure {
  code?: AxiosError['code'];
  response?: { status: number };
}

/**
 * What happened to a request, for the user: screens show it when the server gives no words of its own. The login knows a
 * server out of reach by the word "servidor".
 */
export function failureWording({ code, response }: Failure): string {
  const status = response?.status;
  if (status && status >= 500) return `O servidor está com problemas (código ${status}). Tente novamente em instantes.`;
  if (status) return `A solicitação foi recusada (código ${status}).`;
  if (code === 'ERR_CANCELED') return 'Esta ação precisa de conexão com o servidor.';
  if (code === 'ETIMEDOUT') return 'O servidor demorou demais para responder. Tente novamente.';
  return 'Não conseguimos conectar ao servidor. Verifique sua conexão e tente novamente.';
}
