/*
 * Builds the full answer for one sale from the reader's summary, its comandas, items and payments.
 * Payments are converted first, because the open balance and the paid charges are worked out from
 * the converted ones. Records hold centavos; amounts leave as reais unless the field's name says
 * centavos.
 */
import type { ItemVendaDetalhe, PagamentoVendaDetalhe, VendaDetalhe } from '../../src/renderer/sales/venda-record.ts';
import { openBalance, paidCharges } from '../../src/renderer/sales/venda-record.ts';
import { billOf, type ComandaBill, itemsOf, serviceFeePercent } from '../comandas/comanda-bill.ts';
import { comandas } from '../comandas/records/comandas.ts';
import { mesas } from '../comandas/records/mesas.ts';
import type { Records } from '../frame/records.ts';
import { produtos } from '../products/records/produtos.ts';
import { unidadesMedida } from '../products/records/unidades-medida.ts';
import { staffNames } from '../staff/staff-names.ts';
import { type ItemVenda, isChargedInFull, type PagamentoVenda, statusOf, type Venda } from './records/vendas.ts';
import { saleReader } from './sale-reader.ts';

/**
 * The total is told twice: total_centavos in centavos and the reader's valorTotal in reais.
 * cliente_cpf takes clienteDocumento, so it holds the CNPJ when the customer has no CPF.
 */
type SaleAnswer = VendaDetalhe & { total_centavos: number; cliente_nome: string | null; cliente_cpf: string | null };

/** One sale in full, with what it owes today. */
export function saleDetails(everything: Records, company: Records, venda: Venda): SaleAnswer {
  const pagamentos = venda.pagamentos.map(paymentDetails);
  const sale = saleReader(everything, company)(venda);
  const nameOf = staffNames(everything);
  // Order matters here: a later key or spread replaces an equal one before it, so the reader's
  // summary goes first. Combo parts are left out of itens, as the combo's own line stands for
  // them.
  return {
    ...sale,
    total_centavos: venda.total_centavos,
    cliente_nome: sale.cliente,
    cliente_cpf: sale.clienteDocumento,
    desconto: venda.desconto_geral_centavos / 100,
    descontoGeralCentavos: venda.desconto_geral_centavos,
    percentualComissao: null,
    valorComissaoTotal: 0,
    ...openBalance(pagamentos),
    ...paidCharges(pagamentos),
    ...comandaDetails(everything, company, venda),
    itens: venda.itens
      .filter(({ combo_item }) => !combo_item)
      .map((item) => ({ ...itemDetails(company, item), responsavelVenda: nameOf(item.colaborador_id) })),
    pagamentos,
  };
}

function itemDetails(company: Records, item: ItemVenda): ItemVendaDetalhe {
  // Stays undefined for a line without a product or with one that isn't found; the fallbacks below
  // then use the line's own descricao, 'unitario' and 'un'.
  const produto = item.produto_id ? company.find(produtos, item.produto_id) : undefined;
  return {
    id: item.id,
    produtoId: item.produto_id,
    produtoComboId: item.produto_combo_id,
    servicoId: item.servico_id,
    descricao: item.descricao,
    quantidade: item.quantidade,
    brinde: item.brinde,
    trocado: isChargedInFull(item),
    valorUnitario: item.valor_unitario_centavos / 100,
    valorTotal: item.total_centavos / 100,
    comissionado: false,
    percentualComissao: null,
    valorComissao: 0,
    observacao: item.observacao,
    produto: { nome: produto?.nome ?? item.descricao, tipoVenda: produto?.tipo_venda ?? 'unitario' },
    unidade: unidadesMedida.find(({ id }) => id === produto?.unidade_medida_id)?.codigo ?? 'un',
    componentes:
      item.componentes?.map(({ nome, preco_adicional_centavos }) => ({
        nome,
        preco_centavos: preco_adicional_centavos,
      })) ?? null,
  };
}

export function paymentDetails(pagamento: PagamentoVenda): PagamentoVendaDetalhe {
  const { valor_centavos, recebido_centavos } = pagamento;
  // saldoPendente is the plain difference, not held at zero: 5000 due with 2000 received gives 30,
  // with 6000 received it gives -10.
  return {
    id: pagamento.id,
    metodo: pagamento.metodo,
    metadados: pagamento.metadados,
    valor: valor_centavos / 100,
    valorRecebido: recebido_centavos / 100,
    saldoPendente: (valor_centavos - recebido_centavos) / 100,
    troco: pagamento.troco_centavos / 100,
    parcelas: pagamento.parcelas,
    pago_em: pagamento.pago_em,
    prazoPagamento: pagamento.prazo_pagamento,
    jurosDiaPercentual: pagamento.juros_dia_percentual,
    multaPercentual: pagamento.multa_percentual,
    diasCarencia: pagamento.dias_carencia,
    jurosCentavosPagos: pagamento.juros_centavos,
    multaCentavosPagos: pagamento.multa_centavos,
    statusPagamento: statusOf(pagamento),
    provedor: pagamento.provedor,
  };
}

/** Of several comandas that were closed together the first one is named, and the amounts and items of all are told. */
function comandaDetails(everything: Records, company: Records, venda: Venda) {
  const { id: venda_id, comanda_id, ajuste_taxa_servico_centavos = 0 } = venda;
  // Without a comanda_id nothing is read, and the empty list carries through the steps below.
  const billed = comanda_id ? company.list(comandas, { where: { venda_id }, sort: 'numero_ordem' }) : [];
  // The named comanda is the one the sale points to, wherever it stands in the sorted list. If it
  // isn't among them, the sums, the fee and the items below become null, even when others were
  // found.
  const comanda = billed.find(({ id }) => id === comanda_id);
  const itens = billed.flatMap((one) => itemsOf(company, one));
  const bills = billed.map((one) => billOf(one, itemsOf(company, one)));
  // Adds one field over the bills, so 4000 and 2500 give 6500. Null tells a missing comanda from a
  // sum of 0.
  const sum = (field: keyof ComandaBill) => (comanda ? bills.reduce((total, bill) => total + bill[field], 0) : null);
  // The fee total includes the sale's own adjustment: fees of 400 and 250 with an adjustment of
  // -50 give 600. Cancelled items still go into billOf but are dropped from comandaItens.
  return {
    comandaId: comanda_id,
    comandaNumero: comanda?.numero ?? null,
    comandaClienteNome: comanda?.cliente_nome ?? null,
    comandaResponsavelNome: staffNames(everything)(comanda?.responsavel_comanda_id),
    mesaNumero: comanda?.mesa_id ? (company.find(mesas, comanda.mesa_id)?.numero ?? null) : null,
    comandaDataAbertura: comanda?.data_abertura ?? null,
    comandaDataFechamento: comanda?.data_fechamento ?? null,
    comandaCheckinPrevisto: comanda?.checkin_previsto ?? null,
    comandaCheckoutPrevisto: comanda?.checkout_previsto ?? null,
    comandaTotalCentavos: sum('total_centavos'),
    comandaCouvertQuantidadePessoas: sum('couvert_quantidade_pessoas'),
    comandaCouvertTotalCentavos: sum('couvert_total_centavos'),
    comandaTaxaServicoPercentual: comanda ? serviceFeePercent(company, billed) : null,
    comandaTaxaServicoTotalCentavos: comanda
      ? Number(sum('taxa_servico_total_centavos')) + ajuste_taxa_servico_centavos
      : null,
    comandaDescontoCentavos: comanda ? venda.desconto_geral_centavos : null,
    comandaItens: comanda ? itens.filter(({ status }) => status !== 'cancelado') : null,
  };
}
