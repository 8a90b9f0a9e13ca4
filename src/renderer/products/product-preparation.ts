import type { PreparationStation } from './cadastros-record.ts';
import type { TipoProduto } from './produto-record.ts';

/** Only these can be sent to a preparation station. */
export function isPreparedProductType(tipo: TipoProduto): boolean {
  return tipo === 'comida' || tipo === 'bebida';
}

export function defaultPrepStationCode(tipo: TipoProduto): string {
  return tipo === 'bebida' ? 'bar' : 'cozinha';
}

/** The type's usual station, or the first one when the company has no such station. */
export function resolvePrepStationCode(tipo: TipoProduto, stations: Pick<PreparationStation, 'codigo'>[]): string {
  const usual = defaultPrepStationCode(tipo);
  const [first] = stations;
  return !first || stations.some(({ codigo }) => codigo === usual) ? usual : first.codigo;
}
