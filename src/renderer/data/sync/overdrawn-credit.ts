import { finiteNumber } from '../numbers.ts';
import { idText } from '../offline/local-rows.ts';
import { pathSegment } from '../path-segment.ts';
import type { QueuedChange } from './queued-change.ts';
import { readFromServer } from './read-from-server.ts';

// A station without a connection doesn't know what others take off a customer's credit meanwhile.

/** A customer who has spent more credit than there was, here and elsewhere. */
export interface OverdrawnCredit {
  nome: string;
  missingCentavos: number;
}

const LONGEST_READ_MS = 10_000;
const listeners = new Set<(credit: OverdrawnCredit) => void>();

export function subscribeOverdrawnCredit(listener: (credit: OverdrawnCredit) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** To be called once the server has all these changes: a later one may have loaded credit. */
export async function tellOverdrawnCredit(companyId: string, sent: readonly QueuedChange[]): Promise<void> {
  for (const id of new Set(sent.flatMap(spenders))) {
    // A customer whom somebody has deleted can't be read, and the others count all the same.
    await tellIfOverdrawn(companyId, id).catch(() => undefined);
  }
}

async function tellIfOverdrawn(companyId: string, id: string): Promise<void> {
  const path = `/clientes/${pathSegment(id)}`;
  const customer = await readFromServer<Record<string, unknown>>(companyId, path, LONGEST_READ_MS);
  const missingCentavos = -finiteNumber(customer.saldo_credito_centavos);
  if (missingCentavos <= 0) return;
  for (const listener of listeners) listener({ nome: idText(customer.nome), missingCentavos });
}

/** The customers whose credit paid for a sale, a comanda or a debt. */
function spenders({ payload }: QueuedChange): string[] {
  const payments: Payment[] = Array.isArray(payload.pagamentos) ? payload.pagamentos : [payload];
  return payments
    .filter(({ metodo, payment_amounts }) => metodo === 'pre_pago' || payment_amounts?.pre_pago)
    .map(({ cliente_id }) => idText(cliente_id ?? payload.cliente_id))
    .filter(Boolean);
}

interface Payment {
  metodo?: string;
  cliente_id?: string;
  /** Of a debt that is paid in several ways. */
  payment_amounts?: Record<string, string>;
}
