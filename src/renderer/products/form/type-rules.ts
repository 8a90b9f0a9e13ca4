import type { PreparationStation } from '../cadastros-record.ts';
import { isPreparedProductType, resolvePrepStationCode } from '../product-preparation.ts';
import { PRODUCT_TYPE_OPTIONS, type TipoProduto } from '../produto-record.ts';

/** What the form takes on when a type is chosen. */
export function typeChanges(tipo: TipoProduto, stations: Pick<PreparationStation, 'codigo'>[]) {
  return {
    tipo_produto: tipo,
    gera_preparo: true,
    destino_preparo: resolvePrepStationCode(tipo, stations),
    ...emptiedByType(tipo),
  };
}

/** The fields that a type rules out. */
export function emptiedByType(tipo: TipoProduto) {
  return {
    ...(!isFood(tipo) && unprepared),
    ...(!isWorn(tipo) && { cor: '', tamanho: '' }),
  };
}

const unprepared = { gera_preparo: false, destino_preparo: 'cozinha', tempo_preparo_minutos: '', data_validade: '' };

/** Has preparation and an expiry date. So does a stored type that isn't on offer ("espeto"): the kitchen counts on its tickets. */
export function isFood(tipo: TipoProduto): boolean {
  return isPreparedProductType(tipo) || !isOffered(tipo);
}

/** Has a colour and a size. */
export function isWorn(tipo: TipoProduto): boolean {
  return tipo === 'roupa' || tipo === 'calcado';
}

export function typeOptions(stored: TipoProduto): typeof PRODUCT_TYPE_OPTIONS {
  if (isOffered(stored)) return PRODUCT_TYPE_OPTIONS;
  return [...PRODUCT_TYPE_OPTIONS, { value: stored, label: stored.charAt(0).toUpperCase() + stored.slice(1) }];
}

function isOffered(tipo: TipoProduto): boolean {
  return PRODUCT_TYPE_OPTIONS.some(({ value }) => value === tipo);
}
