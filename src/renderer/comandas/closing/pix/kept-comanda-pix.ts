import type { KeptPixCharge } from '../../../sale/payment/pix/cobranca-pix-record.ts';
import { keptPixCharges } from '../../../sale/payment/pix/kept-pix-charges.ts';
import type { ComandaAdicionais } from '../../comanda-fechamento-record.ts';

/** A PIX Online charge for a comanda, or for several that are billed together. */
export interface ComandaPix {
  comandaIds: readonly string[];
  numero: string;
  adicionais: ComandaAdicionais;
  /** What they add to the bill. */
  extrasCentavos: number;
  charge: KeptPixCharge;
  /** What each comanda gets of a payment that can't close them all. */
  parts?: readonly { comandaId: string; centavos: number; adicionais?: ComandaAdicionais }[];
}

const charges = keptPixCharges<ComandaPix>('comandasPixOnline');

export const keepComandaPix = charges.keep;
export const forgetComandaPix = charges.forget;
export const latestComandaPix = charges.latest;

export function paysSeveral({ comandaIds }: ComandaPix): boolean {
  return comandaIds.length > 1;
}

/** As it is named in a sentence. */
export function paidBill(pix: ComandaPix): string {
  return paysSeveral(pix) ? `as comandas de ${pix.numero}` : `a comanda #${pix.numero}`;
}

/** The charge that waits longest. */
export function useKeptComandaPix(): ComandaPix | undefined {
  return charges.useAll()[0];
}
