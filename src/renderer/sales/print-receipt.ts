import { printComandaReceipt } from '../printing/receipts/comanda-receipt.ts';
import type { NfceReceiptData } from '../printing/receipts/nfce-receipt-data.ts';
import { printSaleReceipt, saveSaleReceiptPdf } from '../printing/receipts/sale-receipt.ts';
import { toast } from '../shell/ui/toast.ts';
import { comandaOfSale, issuedNfse, receiptSegment } from './reprint-sale.ts';
import type { VendaDetalhe } from './venda-record.ts';
import { buscarVendaPorId } from './vendas.ts';

export type ReceiptDestination = 'impressora' | 'pdf';

/** The sale as it is now. Without an answer the user is told that there will be no receipt. */
export async function readForReceipt(vendaId: string, destino: ReceiptDestination): Promise<VendaDetalhe | null> {
  const sale = await buscarVendaPorId(vendaId).catch(() => null);
  const title = destino === 'pdf' ? 'Erro ao salvar PDF' : 'Erro ao imprimir';
  if (!sale) toast.error(title, 'Não foi possível preparar o recibo desta venda.');
  return sale;
}

/** A sale's whole receipt, or that of the comanda that it closed. False when that failed; the user has been told by then. */
export async function printReceipt(
  sale: VendaDetalhe,
  nfceData: NfceReceiptData | undefined,
  destino: ReceiptDestination,
): Promise<boolean> {
  if (sale.comandaId) {
    const nomeArquivo = `recibo-venda-${sale.numero_venda || sale.comandaNumero || 'sem-numero'}.pdf`;
    return printComandaReceipt(comandaOfSale(sale, nfceData, await receiptSegment()), { destino, nomeArquivo });
  }
  const receipt = { sale, cupomFiscal: Boolean(nfceData), nfceData, nfseData: await issuedNfse(sale) };
  return destino === 'pdf' ? saveSaleReceiptPdf(receipt) : printSaleReceipt(receipt);
}
