import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { salePaymentSummary } from '../../../sales/sale-payment-summary-rules.ts';
import type { DocumentosFiscaisVenda, OrigemVenda, VendaBusca } from '../../../sales/venda-record.ts';
import { formatDateTimeSecondsBr } from '../../dates.ts';
import { groupById } from '../../group-by-id.ts';
import { toCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import { matchesSearch, searchKey } from '../../search-text.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { instantOf, oldestFirst } from '../../time-order.ts';
import { idText, isSet, rowsById } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import {
  aroundDays,
  type PartColumns,
  readPeople,
  readRowsNaming,
  readSaleParts,
  type SaleParts,
} from './sales-rows.ts';

/** Newest first. */
export const buscarVendasOffline: OfflineHandler<OfflineParams, VendaBusca[]> = async (bridge, companyId, params) => {
  const clientes = await bridge.readOfflineTables({
    table: 'clientes',
    companyId,
    where: params.clienteId ? { id: [params.clienteId] } : {},
    columns: ['id', 'nome', 'nome_fantasia'],
  });
  const customers = rowsById(clientes);
  const found = (await readSales(bridge, companyId, params, clientes)).filter(saleFilter(params));
  const [parts, notas, sellers] = await Promise.all([
    readSaleParts(bridge, companyId, found, listedParts),
    readRowsNaming(bridge, {
      table: 'empresa_nota_fiscal',
      companyId,
      column: 'venda_id',
      ids: found.map(({ id }) => id),
    }),
    readPeople(bridge),
  ]);
  const notasBySale = groupById(
    oldestFirst(notas, ({ criado_em }) => criado_em),
    ({ venda_id }) => venda_id,
  );
  const kept = found.filter(paymentFilter(params, parts));
  return oldestFirst(kept, ({ criado_em }) => criado_em)
    .reverse()
    .map((venda) => ({
      ...vendaBusca(venda, customers.get(idText(venda.cliente_id)), parts),
      responsavelVenda: idText(sellers.get(idText(venda.responsavel_venda_id))?.nome) || null,
      ...noteStates(notasBySale.get(idText(venda.id)) ?? []),
    }));
};

/** Those with the text in their number or their customer's name. A year of sales is too much to fetch for each key that is typed. */
async function readSales(
  bridge: TolvarinBridge,
  companyId: string,
  params: OfflineParams,
  clientes: readonly OfflineRow[],
): Promise<OfflineRow[]> {
  const where = saleOwners(params);
  const between = { criado_em: aroundDays(idText(params.startDate), idText(params.endDate)) };
  const sales = { table: 'vendas', companyId, where, between, columns: listedColumns };
  const text = searchKey(params.q);
  if (!text) return bridge.readOfflineTables(sales);

  const cliente_id = clientes.filter(({ nome }) => matchesSearch(text, nome)).map(({ id }) => id);
  const [byNumber, byCustomer] = await Promise.all([
    bridge.readOfflineTables({ ...sales, containing: { numero_venda: text } }),
    cliente_id.length > 0 ? bridge.readOfflineTables({ ...sales, where: { ...where, cliente_id } }) : [],
  ]);
  return [...rowsById([...byNumber, ...byCustomer]).values()];
}

/** A sale without an owner is everybody's. */
function saleOwners({ clienteId, responsavelVendaId, responsavel_venda_id }: OfflineParams): Record<string, unknown[]> {
  const { usuarioId } = getSessionIdentity();
  const responsavelId = responsavelVendaId || responsavel_venda_id;
  return {
    ...(usuarioId && { usuario_id: ['', usuarioId] }),
    ...(clienteId ? { cliente_id: [clienteId] } : {}),
    ...(responsavelId ? { responsavel_venda_id: [responsavelId] } : {}),
  };
}

/** What else can be told without the parts of a sale. */
function saleFilter({ startDate, endDate, minValue, maxValue }: OfflineParams): (venda: OfflineRow) => boolean {
  const lowest = toCentavos(finiteNumber(minValue, Number.NEGATIVE_INFINITY));
  const highest = toCentavos(finiteNumber(maxValue, Number.POSITIVE_INFINITY));
  // Times without a zone are São Paulo's.
  const start = startDate ? instantOf(`${startDate}T00:00`) : Number.NEGATIVE_INFINITY;
  const end = endDate ? instantOf(`${endDate}T24:00`) : Number.POSITIVE_INFINITY;

  return ({ total_centavos, criado_em }) => {
    const total = finiteNumber(total_centavos);
    const time = instantOf(criado_em);
    return total >= lowest && total <= highest && time >= start && time < end;
  };
}

function paymentFilter(
  { paymentMethod, statusFilter }: OfflineParams,
  { pagamentosOf, statusOf }: SaleParts,
): (venda: OfflineRow) => boolean {
  return (venda) => {
    const pagamentos = pagamentosOf(venda);
    const status = statusOf(pagamentos.at(-1))?.status || 'aprovado';
    return (
      (!paymentMethod || pagamentos.some(({ metodo }) => metodo === paymentMethod)) &&
      (!statusFilter || status === statusFilter)
    );
  };
}

function vendaBusca(
  venda: OfflineRow,
  cliente: OfflineRow | undefined,
  { itensOf, pagamentosOf, statusOf }: SaleParts,
): VendaBusca {
  const { id, numero_venda, cliente_id } = venda as unknown as StoredSale;
  const totalCentavos = finiteNumber(venda.total_centavos);
  const itens = itensOf(venda);
  const pagamentos = pagamentosOf(venda);
  const status = statusOf(pagamentos.at(-1));
  return {
    id,
    numero_venda,
    clienteId: cliente_id || null,
    cliente: idText(cliente?.nome_fantasia || cliente?.nome) || null,
    nomeConsumidor: idText(venda.nome_consumidor) || null,
    cpfConsumidor: idText(venda.cpf_consumidor) || null,
    valorTotal: totalCentavos / 100,
    ...salePaymentSummary(totalCentavos, pagamentos, status?.status),
    dataCriacao: formatDateTimeSecondsBr(venda.criado_em),
    quantidadeItens: itens.length,
    motivoCancelamento: idText(status?.observacoes) || null,
    origemVenda: originOf(venda),
    temNotaServico: hasServiceNote(venda),
    temItemProduto: itens.some(({ produto_id }) => produto_id),
    temItemServico: itens.some(({ servico_id }) => servico_id),
    venda_ficha: isSet(venda.venda_ficha),
    offline: isSet(venda.offline),
  };
}

interface StoredSale {
  id: string;
  numero_venda: string;
  cliente_id: string | null;
}

/** The sale came from a service order or an appointment. */
export function hasServiceNote({ ordem_servico_id, agendamento_id }: OfflineRow): boolean {
  return Boolean(ordem_servico_id || agendamento_id);
}

/** The latest note of each kind counts. */
function noteStates(notas: readonly OfflineRow[]): DocumentosFiscaisVenda {
  const stateOf = (kind: string) => idText(notas.findLast(({ tipo }) => tipo === kind)?.status) || null;
  return { nfceStatus: stateOf('nfce'), nfeStatus: stateOf('nfe'), nfseStatus: stateOf('nfse') };
}

export function originOf(venda: Readonly<Record<string, unknown>>): OrigemVenda | null {
  return origins.find(([column]) => venda[column])?.[1] ?? null;
}

const origins: readonly [column: string, OrigemVenda][] = [
  ['comanda_id', 'comanda'],
  ['delivery_id', 'delivery'],
  ['agendamento_id', 'agendamento'],
  ['contrato_id', 'contrato'],
];

const listedColumns = [
  ...['id', 'numero_venda', 'cliente_id', 'total_centavos', 'criado_em', 'offline', 'ordem_servico_id'],
  ...['nome_consumidor', 'cpf_consumidor', 'responsavel_venda_id', 'venda_ficha'],
  ...origins.map(([column]) => column),
];

const listedParts: PartColumns = {
  itens: ['venda_id', 'combo_item', 'produto_id', 'servico_id'],
  pagamentos: ['id', 'venda_id', 'metodo', 'valor_centavos', 'recebido_centavos', 'parcelas', 'pago_em', 'criado_em'],
  statuses: ['pagamento_id', 'status', 'observacoes', 'criado_em'],
};
