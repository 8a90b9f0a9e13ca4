import { comandaItemsTotal } from '../comandas/comanda-items-total-rules.ts';
import { garcomWording, mesaWording } from '../data/company/segment-wording.ts';
import { toCentavos } from '../data/money.ts';
import { unitLabel } from '../data/product-units.ts';
import { receiptCompany } from '../printing/print-context.ts';
import { printComandaReceipt } from '../printing/receipts/comanda-receipt.ts';
import type { ComandaReceiptData } from '../printing/receipts/comanda-receipt-record.ts';
import { type NfceReceiptData, nfceReceiptData } from '../printing/receipts/nfce-receipt-data.ts';
import { printSaleReceipt, saveSaleReceiptPdf } from '../printing/receipts/sale-receipt.ts';
import type { NfseReceiptData } from '../printing/receipts/sale-receipt-content.ts';
import type { PrintModel } from './details/reprint-model-chooser.tsx';
import { buscarNfceDaVenda, buscarNfseDaVenda } from './notas-fiscais.ts';
import type { VendaDetalhe } from './venda-record.ts';

interface ReprintOptions {
  /** By the counter's paper when left out. */
  modelo?: PrintModel;
  /** Called as the printing starts. */
  autoClosePreview?: () => void;
}

/**
 * Prints a sale's receipt again, with the NFC-e and the NFS-e that it has. A sale that closed a comanda gets the comanda's
 * receipt, to which the options don't apply. False when that failed; the user has been told by then.
 */
export async function reprintSale(
  sale: VendaDetalhe,
  { modelo, autoClosePreview }: ReprintOptions = {},
): Promise<boolean> {
  const nfceData = await issuedNfce(sale.id);
  if (sale.comandaId) {
    return printComandaReceipt(withoutItemTimes(comandaOfSale(sale, nfceData, await receiptSegment())));
  }
  const nfseData = await issuedNfse(sale);
  const receipt = { sale, cupomFiscal: Boolean(nfceData), nfceData, nfseData, autoClosePreview };
  return modelo === 'pdf' ? saveSaleReceiptPdf(receipt) : printSaleReceipt({ ...receipt, modelo });
}

/** Without an answer the receipt goes out as a plain one. */
export function issuedNfce(vendaId: string): Promise<NfceReceiptData | undefined> {
  return buscarNfceDaVenda(vendaId)
    .then(({ nota }) => nfceReceiptData(nota))
    .catch(() => undefined);
}

export async function issuedNfse({ id, temItemServico }: VendaDetalhe): Promise<NfseReceiptData | undefined> {
  if (!temItemServico) return undefined;
  const read = await buscarNfseDaVenda(id).catch(() => null);
  if (read?.nota?.status !== 'autorizada') return undefined;
  return { chave: read.nota.chave_acesso, numero: read.nota.numero_nfse };
}

/** It gives a comanda's receipt its words for table and waiter. */
export function receiptSegment(): Promise<string | null | undefined> {
  return receiptCompany().then(
    ({ segmento }) => segmento,
    () => undefined,
  );
}

/** The comanda that was closed into a sale, as the sale now stands. */
export function comandaOfSale(
  sale: VendaDetalhe,
  nfceData: NfceReceiptData | undefined,
  segmento: string | null | undefined,
): ComandaReceiptData {
  return {
    numero: sale.comandaNumero,
    mesa_numero: sale.mesaNumero,
    mesaLabel: mesaWording(segmento).MESA,
    responsavelLabel: garcomWording(segmento).ATENDENTE,
    cliente_nome: sale.comandaClienteNome || sale.cliente || sale.nomeConsumidor || nfceData?.nomeConsumidor,
    cliente_cpf: sale.cpfConsumidor || nfceData?.cpfConsumidor || sale.clienteDocumento,
    responsavel_nome: sale.comandaResponsavelNome || sale.responsavelVenda,
    data_abertura: sale.comandaDataAbertura,
    data_fechamento: sale.comandaDataFechamento,
    checkin_previsto: sale.comandaCheckinPrevisto,
    checkout_previsto: sale.comandaCheckoutPrevisto,
    status: undoneStatuses.get(sale.statusPagamento) ?? 'fechada',
    couvert_quantidade_pessoas: sale.comandaCouvertQuantidadePessoas,
    couvert_total_centavos: sale.comandaCouvertTotalCentavos,
    taxa_servico_percentual: sale.comandaTaxaServicoPercentual,
    taxa_servico_total_centavos: sale.comandaTaxaServicoTotalCentavos,
    desconto_centavos: sale.comandaDescontoCentavos,
    ...comandaBillOfSale(sale),
    nfceData,
  };
}

/** The receipt of a sale that no longer counts says so. */
const undoneStatuses = new Map<string | undefined, string>([
  ['cancelado', 'cancelada'],
  ['estornado', 'estornada'],
]);

/** The comanda's lines tell who ordered what, and when. They know nothing of an item exchanged or cancelled since. */
function comandaBillOfSale(sale: VendaDetalhe): Pick<ComandaReceiptData, 'itens' | 'total_centavos'> {
  const { itens, comandaItens, comandaTotalCentavos } = sale;
  const valorTotalCentavos = toCentavos(sale.valorTotal);
  const soldCentavos = itens.reduce((sum, { valorTotal }) => sum + toCentavos(valorTotal), 0);
  const isAsClosed = (comandaTotalCentavos ?? valorTotalCentavos) === valorTotalCentavos;
  if (comandaItens && isAsClosed && comandaItemsTotal(comandaItens).total_centavos === soldCentavos) {
    return { itens: comandaItens, total_centavos: valorTotalCentavos };
  }
  return {
    itens: itens.map((item) => ({
      descricao: item.descricao,
      quantidade: item.quantidade,
      unidade: unitLabel(item.quantidade, { ...item.produto, ...item }),
      total_centavos: toCentavos(item.valorTotal),
      observacoes: item.observacao,
      brinde: item.brinde,
      componentes: item.componentes,
    })),
    total_centavos: valorTotalCentavos,
  };
}

export function withoutItemTimes(comanda: ComandaReceiptData): ComandaReceiptData {
  return { ...comanda, itens: comanda.itens.map(({ criado_em: _, ...item }) => item) };
}
