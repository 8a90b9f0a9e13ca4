import { isAxiosError } from 'axios';
import { apiErrorMessage } from '../../data/api-error.ts';

/** Why a status was refused. The server words that in more than one way. */
export function statusRefusal(error: unknown, fallback: string): string {
  const answer: unknown = isAxiosError(error) ? error.response?.data : undefined;
  if (answer === undefined) return apiErrorMessage(error, fallback);
  const { message, mensagem, error: reason, detail } = Object(answer);
  return [answer, message, mensagem, reason, detail].find((text) => text && typeof text === 'string') ?? fallback;
}
