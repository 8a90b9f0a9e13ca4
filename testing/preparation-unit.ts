import type { PreparationItem } from '../src/renderer/comandas/preparo-record.ts';

/** For tests: a pending unit of a comanda's line, ordered at 20:00 and on its own. */
export function preparationUnit(id: string, fields: Partial<PreparationItem> = {}): PreparationItem {
  return {
    id,
    origem: 'comanda',
    destino: 'cozinha',
    comanda_id: 'c1',
    comanda_item_id: 'l1',
    descricao: 'Espeto',
    observacoes: null,
    quantidade: 1,
    status_preparo: 'pendente',
    solicitado_em: '2026-03-10T20:00:00Z',
    ...fields,
  } as PreparationItem;
}
