/*
 * Makes a reader that turns a sale record into the summary used in answers. Staff names and fiscal
 * notes are prepared once when the reader is made, and customers are remembered as sales come by,
 * so reading many sales with one reader saves repeated lookups. The helpers below it work out
 * origin, payment state and note states from the sale and its notes.
 */
import { formatDateTimeSecondsBr } from '../../src/renderer/data/dates.ts';
import { receivedCentavos } from '../../src/renderer/data/debt-receipt.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type {
  DocumentosFiscaisVenda,
  OrigemVenda,
  StatusPagamentoVenda,
} from '../../src/renderer/sales/venda-record.ts';
import { type Cliente, clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { staffNames } from '../staff/staff-names.ts';
import { type NotaFiscal, notasFiscais } from './records/notas-fiscais.ts';
import { isService, statusOf, type Venda } from './records/vendas.ts';

/** Reads sales as every answer tells them: whose they are, how they are paid and which notes they have. Amounts in reais. */
export function saleReader(everything: Records, company: Records) {
  // Keeps undefined for customers that weren't found as well. That is why the reader asks has and
  // not get: a missing customer is looked up once, too.
  const customers = new Map<string, Cliente | undefined>();
  const nameOf = staffNames(everything);
  const notes = groupById(company.list(notasFiscais), ({ venda_id }) => venda_id);

  return (venda: Venda) => {
    const { cliente_id, pagamentos, total_centavos } = venda;
    if (cliente_id && !customers.has(cliente_id)) customers.set(cliente_id, company.find(clientes, cliente_id));
    const cliente = customers.get(cliente_id ?? '');
    // A combo is kept as its own line plus its parts. Counting without the parts makes a combo of
    // three products one item, not four.
    const lines = venda.itens.filter(({ combo_item }) => !combo_item);
    // Instalments and pagoEm are taken from the last payment alone, also when there are several; a
    // sale without payments gives null for both.
    const last = pagamentos.at(-1);
    const received = pagamentos.reduce((sum, pagamento) => sum + receivedCentavos(pagamento), 0);
    // valorExibido is the larger of total and received: a total of 10000 with 10300 received shows
    // 103, while valorTotal stays 100. Names are joined with ||, so an empty nome_fantasia gives
    // way to nome.
    return {
      id: venda.id,
      numero_venda: venda.numero_venda,
      criado_em: venda.criado_em,
      dataCriacao: formatDateTimeSecondsBr(venda.criado_em),
      clienteId: cliente_id,
      cliente: cliente?.nome_fantasia || cliente?.nome || null,
      clienteNome: cliente?.nome_fantasia || cliente?.nome || null,
      clienteDocumento: cliente?.cpf || cliente?.cnpj || null,
      nomeConsumidor: venda.nome_consumidor,
      cpfConsumidor: venda.cpf_consumidor,
      enderecoConsumidor: venda.endereco_consumidor,
      responsavelVenda: nameOf(venda.responsavel_venda_id),
      modalidadeVenda: venda.modalidade_venda,
      venda_ficha: venda.venda_ficha,
      orcamentoId: venda.orcamento_id,
      origemVenda: originOf(venda),
      origemDeliveryCanal: venda.delivery_canal ?? null,
      valorTotal: total_centavos / 100,
      valorExibido: Math.max(total_centavos, received) / 100,
      quantidadeItens: lines.length,
      formaPagamento: pagamentos.length > 1 ? 'pagamento_misto' : (last?.metodo ?? ''),
      parcelas: last?.parcelas ?? null,
      pagoEm: last?.pago_em ?? null,
      statusPagamento: paymentState(venda, received),
      motivoCancelamento: venda.motivo_cancelamento,
      temItemProduto: lines.some(({ produto_id, produto_combo_id }) => produto_id || produto_combo_id),
      temItemServico: lines.some(isService),
      temNotaServico: Boolean(venda.agendamento_id || venda.ordem_servico_id),
      ...noteStates(notes.get(venda.id) ?? []),
    };
  };
}

function originOf(venda: Venda): OrigemVenda | null {
  const { comanda_id, delivery_pedido_id, agendamento_id, ordem_servico_id, orcamento_id, estadia_id, contrato_id } =
    venda;
  // The first match wins, so the order decides for sales with several ids. One that bills a
  // service order made from a quote carries both ids and counts as 'ordem_servico'; the quote
  // comes last for that reason.
  if (comanda_id) return 'comanda';
  if (delivery_pedido_id) return 'delivery';
  if (agendamento_id) return 'agendamento';
  if (ordem_servico_id) return 'ordem_servico';
  if (estadia_id) return 'hospedagem';
  if (contrato_id) return 'contrato';
  return orcamento_id ? 'orcamento' : null;
}

function paymentState({ status, pagamentos, total_centavos }: Venda, received: number): StatusPagamentoVenda {
  if (status !== 'concluida') return status === 'cancelada' ? 'cancelado' : 'estornado';
  // Must come before the pending check: 4000 received of 10000 is 'aprovado parcial' although a
  // credit payment is still pending. With nothing received, the payments' statuses decide.
  if (received > 0 && received < total_centavos) return 'aprovado parcial';
  return pagamentos.some((pagamento) => statusOf(pagamento) === 'pendente') ? 'pendente' : 'aprovado';
}

/** The latest note of each kind counts. */
function noteStates(notes: readonly NotaFiscal[]): Omit<DocumentosFiscaisVenda, 'temItemProduto' | 'temItemServico'> {
  // Takes the last match, so "latest" rests on the order in which the notes were listed. A kind
  // without a note gives null.
  const stateOf = (wanted: NotaFiscal['tipo']) => notes.findLast(({ tipo }) => tipo === wanted)?.status ?? null;
  return { nfceStatus: stateOf('nfce'), nfeStatus: stateOf('nfe'), nfseStatus: stateOf('nfse') };
}
