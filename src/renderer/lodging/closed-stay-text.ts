import type { EstadiaResumo } from './hospedagem-record.ts';

/** The sale that a closed stay became; `unnumbered` where its number isn't known. */
export function closedStayText({ numero_venda, venda_status, total_centavos }: EstadiaResumo, unnumbered: string) {
  if (!numero_venda) return total_centavos > 0 ? unnumbered : 'Sem consumo';
  const isUndone = venda_status === 'cancelada' || venda_status === 'estornada';
  return `Venda #${numero_venda}${isUndone ? ` ${venda_status}` : ''}`;
}
