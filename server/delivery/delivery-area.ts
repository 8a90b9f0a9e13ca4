import { Refusal } from '../frame/refusal.ts';
import { plainText } from '../frame/tables.ts';
import type { Loja } from './loja.ts';

/** No map is at hand to measure on: with a radius set, the store's own city is within it. */
export function demandWithinArea({ empresa, settings }: Loja, address: { cidade: string }): void {
  if (settings.raio_entrega_km === null) return;
  const cityOf = (name: unknown) => plainText(name).trim();
  if (cityOf(address.cidade) === cityOf(empresa.cidade)) return;
  throw new Refusal(409, 'FORA_DA_AREA', `A loja só entrega em ${empresa.cidade}.`);
}
