import { refusalMessage } from '../../data/api-error.ts';
import { isNetworkFailure } from '../../data/network-failure.ts';
import { toast } from '../../shell/ui/toast.ts';

/** Tells that a change to a sale failed. Without an answer it may have been made all the same. */
export function toastFailedChange(error: unknown, title: string, fallback: string): void {
  if (!isNetworkFailure(error)) toast.error(title, refusalMessage(error, fallback));
  else toast.error('Sem resposta do servidor', 'A alteração pode ter sido feita. Confira a venda antes de repetir.');
}
