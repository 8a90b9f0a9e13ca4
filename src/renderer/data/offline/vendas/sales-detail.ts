import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import {
  type ItemVendaDetalhe,
  openBalance,
  type PagamentoVendaDetalhe,
  paidCharges,
  type VendaDetalhe,
} from '../../../sales/venda-record.ts';
import { formatDateTimeSecondsBr } from '../../dates.ts';
import { finiteNumber } from '../../numbers.ts';
import { oldestFirst } from '../../time-order.ts';
import { comandaItemView } from '../comandas-mesas/comandas-view.ts';
import { idText, isSet, parseStoredJson, rowsById } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { readPeople, readRow, readRowsNaming, readSaleParts } from './sales-rows.ts';
import { hasServiceNote, originOf } from './sales-search.ts';

/** Null for a sale that this station doesn't know. */
export const detalharVendaOffline: OfflineHandler<OfflineParams, VendaDetalhe | null> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const venda = await readRow(bridge, 'vendas', pathId(path), companyId);
  if (!venda) return null;

  const people = await readPeople(bridge);
  const nameOf = (id: unknown) => textOrNull(people.get(idText(id))?.nome);
  const [{ itensOf, pagamentosOf, statusOf }, cliente, comanda] = await Promise.all([
    readSaleParts(bridge, companyId, [venda]),
    readRow(bridge, 'clientes', venda.cliente_id, companyId),
    readComanda(bridge, companyId, venda, nameOf),
  ]);
  const itens = await itensDetalhe(bridge, companyId, itensOf(venda));
  const pagamentos = pagamentosOf(venda).map((row) => pagamentoDetalhe(row, statusOf(row)?.status));
  const rates = new Set(itens.map(({ percentualComissao }) => percentualComissao ?? 0).filter((rate) => rate > 0));
  const [rate = null] = rates;

  return {
    id: idText(venda.id),
    numero_venda: idText(venda.numero_venda),
    clienteId: textOrNull(venda.cliente_id),
    cliente: textOrNull(cliente?.nome),
    clienteNome: textOrNull(cliente?.nome_fantasia || cliente?.nome),
    clienteDocumento: textOrNull(cliente?.cpf || cliente?.cnpj),
    nomeConsumidor: textOrNull(venda.nome_consumidor),
    cpfConsumidor: textOrNull(venda.cpf_consumidor),
    enderecoConsumidor: textOrNull(venda.endereco_consumidor),
    responsavelVenda: nameOf(venda.responsavel_venda_id),
    percentualComissao: rates.size === 1 ? rate : null,
    valorTotal: reais(venda.total_centavos),
    descontoGeralCentavos: finiteNumber(venda.desconto_geral_centavos),
    dataCriacao: formatDateTimeSecondsBr(venda.criado_em),
    origemVenda: originOf(venda),
    ...comanda,
    temNotaServico: hasServiceNote(venda),
    valorComissaoTotal: itensOf(venda).reduce((sum, item) => sum + finiteNumber(item.valor_comissao_centavos), 0) / 100,
    itens,
    pagamentos,
    ...openBalance(pagamentos),
    ...paidCharges(pagamentos),
    offline: isSet(venda.offline),
  };
};

type ComandaFields = Pick<
  VendaDetalhe,
  | 'comandaId'
  | 'comandaNumero'
  | 'comandaClienteNome'
  | 'comandaResponsavelNome'
  | 'mesaNumero'
  | 'comandaDataAbertura'
  | 'comandaDataFechamento'
  | 'comandaTotalCentavos'
  | 'comandaCouvertQuantidadePessoas'
  | 'comandaCouvertTotalCentavos'
  | 'comandaTaxaServicoPercentual'
  | 'comandaTaxaServicoTotalCentavos'
  | 'comandaDescontoCentavos'
  | 'comandaItens'
>;

/** Of several comandas that were closed together the first one is named, and the amounts and items of all are told. */
async function readComanda(
  bridge: TolvarinBridge,
  companyId: string,
  venda: OfflineRow,
  nameOf: (id: unknown) => string | null,
): Promise<ComandaFields> {
  const comandaId = venda.comanda_id;
  const [comanda, ofSale] = await Promise.all([
    readRow(bridge, 'comandas', comandaId, companyId),
    readRowsNaming(bridge, { table: 'comandas', companyId, column: 'venda_id', ids: comandaId ? [venda.id] : [] }),
  ]);
  // The named one is open again after a cancellation, and a copy of it stays with the sale.
  const billed = ofSale.length > 0 ? ofSale : comanda ? [comanda] : [];
  const sum = (field: string) => (comanda ? billed.reduce((total, row) => total + finiteNumber(row[field]), 0) : null);
  const ids = billed.length > 0 ? billed.map(({ id }) => id) : [comandaId];
  const [itens, mesa] = await Promise.all([
    readRowsNaming(bridge, { table: 'itens_comanda', companyId, column: 'comanda_id', ids }),
    readRow(bridge, 'mesas', comanda?.mesa_id, companyId),
  ]);
  const ordered = itens.filter(({ status }) => idText(status).toLowerCase() !== 'cancelado');
  return {
    comandaId: textOrNull(comandaId),
    comandaNumero: textOrNull(comanda?.numero),
    comandaClienteNome: textOrNull(comanda?.cliente_nome),
    comandaResponsavelNome: nameOf(comanda?.responsavel_comanda_id),
    mesaNumero: textOrNull(mesa?.numero),
    comandaDataAbertura: textOrNull(comanda?.data_abertura),
    comandaDataFechamento: textOrNull(comanda?.data_fechamento),
    comandaTotalCentavos: sum('total_centavos'),
    comandaCouvertQuantidadePessoas: sum('couvert_quantidade_pessoas'),
    comandaCouvertTotalCentavos: sum('couvert_total_centavos'),
    comandaTaxaServicoPercentual: numberOrNull(comanda?.taxa_servico_percentual),
    // Items may have been exchanged since the comanda was closed.
    comandaTaxaServicoTotalCentavos: comanda
      ? finiteNumber(sum('taxa_servico_total_centavos')) + finiteNumber(venda.ajuste_taxa_servico_centavos)
      : null,
    comandaDescontoCentavos: comanda ? numberOrNull(venda.desconto_geral_centavos ?? comanda.desconto_centavos) : null,
    comandaItens: comandaId
      ? oldestFirst(ordered, ({ criado_em }) => criado_em).map((item) => comandaItemView(item, undefined))
      : null,
  };
}

async function itensDetalhe(
  bridge: TolvarinBridge,
  companyId: string,
  itens: readonly OfflineRow[],
): Promise<ItemVendaDetalhe[]> {
  const named = (table: string, column: string) =>
    readRowsNaming(bridge, { table, companyId, column: 'id', ids: itens.map((item) => item[column]) });
  const [produtos, combos] = await Promise.all([
    named('produtos', 'produto_id').then(rowsById),
    named('produtos_combos', 'produto_combo_id').then(rowsById),
  ]);
  return itens.map((item) =>
    itemDetalhe(item, produtos.get(idText(item.produto_id)), combos.get(idText(item.produto_combo_id))),
  );
}

function itemDetalhe(
  item: OfflineRow,
  produto: OfflineRow | undefined,
  combo: OfflineRow | undefined,
): ItemVendaDetalhe {
  const nome = idText(combo?.nome || produto?.nome || item.descricao) || 'Item avulso';
  return {
    id: idText(item.id),
    produtoId: textOrNull(item.produto_id),
    produtoComboId: textOrNull(item.produto_combo_id),
    servicoId: textOrNull(item.servico_id),
    descricao: idText(item.descricao) || nome,
    quantidade: finiteNumber(item.quantidade),
    brinde: isSet(item.brinde),
    valorUnitario: reais(item.valor_unitario_centavos),
    valorTotal: reais(item.total_centavos),
    comissionado: isSet(item.comissionado),
    percentualComissao: numberOrNull(item.percentual_comissao),
    valorComissao: reais(item.valor_comissao_centavos),
    observacao: textOrNull(item.observacao),
    produto: { nome, tipoVenda: idText(produto?.tipo_venda) || 'unitario' },
  };
}

function pagamentoDetalhe(row: OfflineRow, status: unknown): PagamentoVendaDetalhe {
  return {
    id: idText(row.id),
    metodo: idText(row.metodo),
    metadados: parseStoredJson(row.metadados) as PagamentoVendaDetalhe['metadados'],
    valor: reais(row.valor_centavos),
    valorRecebido: reais(row.recebido_centavos),
    saldoPendente: (finiteNumber(row.valor_centavos) - finiteNumber(row.recebido_centavos)) / 100,
    troco: reais(row.troco_centavos),
    parcelas: numberOrNull(row.parcelas),
    pago_em: textOrNull(row.pago_em),
    prazoPagamento: textOrNull(row.prazo_pagamento),
    jurosDiaPercentual: finiteNumber(row.juros_dia_percentual),
    multaPercentual: finiteNumber(row.multa_percentual),
    diasCarencia: finiteNumber(row.dias_carencia),
    jurosCentavosPagos: finiteNumber(row.juros_centavos),
    multaCentavosPagos: finiteNumber(row.multa_centavos),
    statusPagamento: idText(status) as PagamentoVendaDetalhe['statusPagamento'],
  };
}

function reais(centavos: unknown): number {
  return finiteNumber(centavos) / 100;
}

function textOrNull(value: unknown): string | null {
  return idText(value) || null;
}

function numberOrNull(value: unknown): number | null {
  return value == null || value === '' ? null : finiteNumber(value);
}
