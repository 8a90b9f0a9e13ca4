import type { UnidadeMedida } from '../cadastros-record.ts';
import type { ProductFormState } from './product-form.ts';

type UnitFields = Pick<ProductFormState, 'unidade_medida_id' | 'tipo_venda'>;

/** The product's own unit, else the usual one of its way of selling; empty when the list lacks that. */
export function unitIdOf({ unidade_medida_id, tipo_venda }: UnitFields, unidades: readonly UnidadeMedida[]): string {
  const usual = tipo_venda === 'peso' ? 'kg' : 'un';
  return unidade_medida_id || String(unidades.find(({ codigo }) => codigo === usual)?.id ?? '');
}

/** Only kilograms are sold by weight; grams are counted. */
export function unitChanges(chosenId: string, unidades: readonly UnidadeMedida[]): UnitFields {
  const chosen = unidades.find(({ id }) => String(id) === chosenId);
  return { unidade_medida_id: chosenId, tipo_venda: chosen?.codigo === 'kg' ? 'peso' : 'unitario' };
}
