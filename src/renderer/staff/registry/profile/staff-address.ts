/*
 * Builds a member's address as one line of text, and the map search link for it.
 */
import { mapsSearchAddress } from '../../../../settings.ts';
import { formatCep } from '../../../data/input-masks.ts';
import type { Colaborador } from '../../colaborador-record.ts';

/** Such as "Rua das Flores, 12, Centro, Campinas-SP, 13010-000"; empty when nothing is known. */
export function staffAddressText({
  rua,
  bairro,
  cidade,
  estado,
  cep,
}: Pick<Colaborador, 'rua' | 'bairro' | 'cidade' | 'estado' | 'cep'>): string {
  const place = [cidade, estado].filter(Boolean).join('-');
  // Empty parts are dropped before joining, so no stray commas remain. Eight digits in a row are
  // formatted; a CEP already written as 13010-000 passes unchanged.
  return [rua, bairro, place, (cep ?? '').replace(/\d{8}/, formatCep)].filter(Boolean).join(', ');
}

export function mapSearchLink(address: string): string {
  return `${mapsSearchAddress}?${new URLSearchParams({ api: '1', query: address })}`;
}
