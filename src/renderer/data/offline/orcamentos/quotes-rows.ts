import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { type ItemOrcamento, type NovoItemOrcamento, tipoDoItem } from '../../../quotes/orcamento-record.ts';
import { lineTotalCentavos, savedTotals } from '../../../quotes/pricing/saved-totals-rules.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { idText } from '../local-rows.ts';

/** Without the company: stations that stored these rows without one have them still. */
export function readRowsOfQuote(
  bridge: TolvarinBridge,
  table: 'orcamento_itens' | 'orcamento_colaboradores',
  quoteId: unknown,
): Promise<OfflineRow[]> {
  return bridge.readOfflineTables({ table, where: { orcamento_id: [quoteId] } });
}

interface Quote {
  id: string;
  empresa_id: string;
}

export function quoteItems({ id: orcamento_id, empresa_id }: Quote, lines: readonly Partial<NovoItemOrcamento>[]) {
  return lines.map((line, index) => {
    const tipo = tipoDoItem({ ...line, tipo: itemTypes.find((type) => type === idText(line.tipo).toLowerCase()) });
    const quantidade = finiteNumber(line.quantidade);
    const preco_unitario_centavos = finiteNumber(line.preco_unitario_centavos);
    const desconto_centavos = finiteNumber(line.desconto_centavos);
    return {
      ...line,
      id: newId(),
      orcamento_id,
      empresa_id,
      ordem: index + 1,
      tipo,
      produto_id: (tipo === 'produto' && line.produto_id) || null,
      servico_id: (tipo === 'servico' && line.servico_id) || null,
      quantidade,
      preco_unitario_centavos,
      desconto_centavos,
      total_centavos: lineTotalCentavos({ quantidade, preco_unitario_centavos, desconto_centavos }),
      codigo_tributacao_nacional: line.codigo_tributacao_nacional ?? null,
      custo_unitario_centavos: line.custo_unitario_centavos ?? null,
      excluido: false,
    };
  });
}

const itemTypes = ['produto', 'servico', 'adicional'] as const;

/** Of stored lines, whose numbers may be text. */
export function quoteTotals(items: readonly { [Field in keyof ItemOrcamento]?: unknown }[], generalDiscount: unknown) {
  const lines = items.map((item) => ({
    quantidade: finiteNumber(item.quantidade),
    preco_unitario_centavos: finiteNumber(item.preco_unitario_centavos),
    desconto_centavos: finiteNumber(item.desconto_centavos),
  }));
  return savedTotals(lines, finiteNumber(generalDiscount));
}

/** The first one answers for the quote. */
export function staffLinks({ id: orcamento_id, empresa_id }: Quote, staffIds: readonly unknown[]) {
  return [...new Set(staffIds.map(idText).filter(Boolean))].map((colaborador_id, index) => {
    return { id: newId(), orcamento_id, empresa_id, colaborador_id, ordem: index + 1, excluido: false };
  });
}

export function deletedRows(rows: readonly OfflineRow[]): OfflineRow[] {
  const atualizado_em = new Date().toISOString();
  return rows.map((row) => ({ ...row, excluido: true, atualizado_em }));
}
