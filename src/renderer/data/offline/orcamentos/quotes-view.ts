import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import {
  type ColaboradorOrcamento,
  empresaEmitente,
  type ItemOrcamento,
  type Orcamento,
} from '../../../quotes/orcamento-record.ts';
import { groupById } from '../../group-by-id.ts';
import { toCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import { enderecoPrincipalPorCliente } from '../clientes/customers-addresses.ts';
import { readCompanyRow } from '../empresa/company-row.ts';
import { idText, isDeleted, isSet, parseStoredJson, readTableSafe, rowsById } from '../local-rows.ts';
import { readRowsOfQuote } from './quotes-rows.ts';

/** Reads what other tables tell of these quotes, and answers the function that shows one of them, without its items. */
export async function readQuoteViews(
  bridge: TolvarinBridge,
  companyId: string,
  quotes: readonly OfflineRow[],
): Promise<(quote: OfflineRow) => Orcamento> {
  const clienteIds = quotes.map(({ cliente_id }) => cliente_id);
  const [empresa, clientes, enderecos, colaboradores, formas, links] = await Promise.all([
    readCompanyRow(bridge, companyId).catch(() => undefined),
    readTableSafe(bridge, 'clientes', companyId, { id: clienteIds }).then(rowsById),
    readTableSafe(bridge, 'clientes_enderecos', companyId, { cliente_id: clienteIds }).then(
      enderecoPrincipalPorCliente,
    ),
    readTableSafe(bridge, 'colaboradores').then(rowsById),
    readTableSafe(bridge, 'sistema_forma_pagamento').then(rowsById),
    readTableSafe(bridge, 'orcamento_colaboradores', null, { orcamento_id: quotes.map(({ id }) => id) }),
  ]);
  const emitente = empresaEmitente(empresa);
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
      ...emitente,
      ...(cliente && customerFields(cliente, enderecos.get(idText(cliente.id)))),
      evidencias_fotos: parseStoredJson(quote.evidencias_fotos),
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

/** The address stands in a list of its own, except where the customer came from the server. */
function customerFields(cliente: OfflineRow, endereco: OfflineRow = {}): OfflineRow {
  const documento = cliente.cpf || cliente.cnpj || null;
  return {
    cliente_nome: cliente.nome ?? null,
    cliente_cpf: documento,
    cliente_cpf_cnpj: documento,
    cliente_email: cliente.email ?? null,
    cliente_telefone: cliente.telefone ?? null,
    cliente_prazo_vencimento: cliente.prazo_vencimento ?? null,
    cliente_endereco: endereco.endereco ?? cliente.endereco ?? null,
    cliente_numero_endereco: endereco.numero ?? cliente.numero_endereco ?? null,
    cliente_complemento_endereco: endereco.complemento ?? cliente.complemento_endereco ?? null,
    cliente_bairro: endereco.bairro ?? cliente.bairro ?? null,
    cliente_cidade: endereco.cidade ?? cliente.cidade ?? null,
    cliente_estado: endereco.estado ?? cliente.estado ?? null,
    cliente_cep: endereco.cep ?? cliente.cep ?? null,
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
    readRowsOfQuote(bridge, 'orcamento_itens', quote.id).then(inOrder),
  ]);
  const produtoIds = items.map(({ produto_id }) => produto_id).filter(Boolean);
  const produtos = rowsById(await readTableSafe(bridge, 'produtos', companyId, { id: produtoIds }));
  const itens = items.map((item) => {
    const produto = produtos.get(idText(item.produto_id));
    return withNumbers({ ...item, ...(produto && productFields(produto)) }, numbersOfItems) as unknown as ItemOrcamento;
  });
  return { ...viewOf(quote), itens };
}

/** What a line tells of its product as it is now. */
function productFields({ unidade_medida_codigo, codigo, custo, custo_oculto }: OfflineRow): Partial<ItemOrcamento> {
  const cost = isSet(custo_oculto) ? 0 : toCentavos(finiteNumber(custo));
  return {
    unidade_medida_codigo: idText(unidade_medida_codigo) || null,
    codigo_interno: idText(codigo) || null,
    custo_unitario_atual_centavos: cost || null,
  };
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
