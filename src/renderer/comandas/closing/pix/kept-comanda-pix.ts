import type { KeptPixCharge } from '../../../sale/payment/pix/cobranca-pix-record.ts';
import { keptPixCharges } from '../../../sale/payment/pix/kept-pix-charges.ts';
import type { ComandaAdicionais } from '../../comanda-fechamento-record.ts';

/** A PIX Online charge for a comanda, or for several that are billed together. */
export interface ComandaPix {
  comandaIds: readonly string[];
  numero: string;
  /** Absent for several. */
  adicionais?: ComandaAdicionais;
  charge: KeptPixCharge;
  /** What each comanda gets of a payment that can't close them all. */
  parts?: readonly { comandaId: string; centavos: number }[];
}

const charges = keptPixCharges<ComandaPix>('comandasPixOnline');

export const keepComandaPix = charges.keep;
export const forgetComandaPix = charges.forget;
export const latestComandaPix = charges.latest;

/** As it is named in a sentence. */
export function paidBill({ numero, adicionais }: ComandaPix): string {
  return adicionais ? `a comanda #${numero}` : `as comandas de ${numero}`;
}

/** The charge that waits longest. */
export function useKeptComandaPix(): ComandaPix | undefined {
  return charges.useAll()[0];
}
