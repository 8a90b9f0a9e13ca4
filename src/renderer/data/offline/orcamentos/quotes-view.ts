import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { ColaboradorOrcamento, ItemOrcamento, Orcamento } from '../../../quotes/orcamento-record.ts';
import { groupById } from '../../group-by-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { idText, isDeleted, parseMetadados, readTableSafe, rowsById } from '../local-rows.ts';
import { readRowsOfQuote } from './quotes-rows.ts';

/** Reads what other tables tell of these quotes, and answers the function that shows one of them, without its items. */
export async function readQuoteViews(
  bridge: TolvarinBridge,
  companyId: string,
  quotes: readonly OfflineRow[],
): Promise<(quote: OfflineRow) => Orcamento> {
  const [clientes, colaboradores, formas, links] = await Promise.all([
    readTableSafe(bridge, 'clientes', companyId, { id: quotes.map(({ cliente_id }) => cliente_id) }).then(rowsById),
    readTableSafe(bridge, 'colaboradores').then(rowsById),
    readTableSafe(bridge, 'sistema_forma_pagamento').then(rowsById),
    readTableSafe(bridge, 'orcamento_colaboradores', null, { orcamento_id: quotes.map(({ id }) => id) }),
  ]);
  const linksByQuote = groupById(links, ({ orcamento_id }) => orcamento_id);
  const staffOf = ({ id }: OfflineRow): ColaboradorOrcamento[] =>
    inOrder(linksByQuote.get(idText(id)) ?? []).map(({ colaborador_id }) => {
      const { nome = null, email = null } = (colaboradores.get(idText(colaborador_id)) ?? {}) as Colaborador;
      return { id: idText(colaborador_id), nome, email };
    });

  return (quote) => {
    const cliente = clientes.get(idText(quote.cliente_id));
    const forma = formas.get(idText(quote.forma_pagamento_id));
    const staff = staffOf(quote);
    const view = {
      ...quote,
      evidencias_fotos: parseMetadados(quote.evidencias_fotos),
      cliente_nome: cliente?.nome ?? null,
      cliente_cpf: cliente?.cpf || cliente?.cnpj || null,
      cliente_email: cliente?.email ?? null,
      cliente_telefone: cliente?.telefone ?? null,
      cliente_prazo_vencimento: cliente?.prazo_vencimento ?? null,
      forma_pagamento_nome: forma?.nome ?? null,
      forma_pagamento_codigo: forma?.codigo ?? null,
      venda_id: quote.venda_id ?? null,
      numero_venda: quote.numero_venda ?? null,
      colaboradores: staff,
      colaborador_nome: staff[0]?.nome ?? null,
      colaborador_email: staff[0]?.email ?? null,
    };
    return withNumbers(view, numbersOfQuotes) as unknown as Orcamento;
  };
}

/** A quote with its items. */
export async function readQuoteDetail(
  bridge: TolvarinBridge,
  companyId: string,
  quote: OfflineRow,
): Promise<Orcamento> {
  const [viewOf, items] = await Promise.all([
    readQuoteViews(bridge, companyId, [quote]),
    readRowsOfQuote(bridge, 'orcamento_itens', quote.id),
  ]);
  const itens = inOrder(items).map((item) => withNumbers(item, numbersOfItems) as unknown as ItemOrcamento);
  return { ...viewOf(quote), itens };
}

type Colaborador = Partial<ColaboradorOrcamento>;

/** What is left of a quote's items or staff. */
function inOrder(rows: readonly OfflineRow[]): OfflineRow[] {
  return rows.filter((row) => !isDeleted(row)).toSorted((a, b) => finiteNumber(a.ordem) - finiteNumber(b.ordem));
}

function withNumbers(row: OfflineRow, fields: readonly string[]): OfflineRow {
  const filled = fields.filter((field) => idText(row[field]) !== '');
  return { ...row, ...Object.fromEntries(filled.map((field) => [field, finiteNumber(row[field])])) };
}

const numbersOfQuotes: readonly (keyof Orcamento)[] = [
  'cliente_prazo_vencimento',
  'parcelas',
  'valor_entrada_centavos',
  'veiculo_km',
  'veiculo_ano',
  'subtotal_centavos',
  'total_descontos_centavos',
  'desconto_geral_centavos',
  'valor_total_centavos',
];

const numbersOfItems: readonly (keyof ItemOrcamento)[] = [
  'ordem',
  'quantidade',
  'preco_unitario_centavos',
  'desconto_centavos',
  'desconto_percentual',
  'total_centavos',
  'custo_unitario_centavos',
  'custo_unitario_atual_centavos',
];
