import { refusalMessage } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';

/** A text of the server's as users may read it: they know the payment gateway only as "gateway". */
export function withoutGatewayName(text: string | null | undefined): string {
  return (text ?? '').replace(/asaas/gi, 'gateway').replace(/\s+/g, ' ').trim();
}

/** The `failure` of a save that the payment gateway may have refused. */
export function gatewayFailure(title: string, fallback: string) {
  return (error: unknown) => toastGatewayError(title, refusalMessage(error, fallback));
}

export function toastGatewayError(title: string, description: string): void {
  toast.error(withoutGatewayName(title), withoutGatewayName(description));
}
