import { toastApiError } from '../../../data/api-error.ts';
import { isUndone } from '../../../data/caixa/sale-money.ts';
import { sixAtATime } from '../../../data/six-at-a-time.ts';
import { getComandaPrintContext } from '../../../printing/print-context.ts';
import { buildComandaBlockHtml } from '../../../printing/receipts/comanda-receipt-block.ts';
import { type ExtraReceiptBlock, printMultiSaleReceipt } from '../../../printing/receipts/multi-sale-receipt.ts';
import type { NfceReceiptData } from '../../../printing/receipts/nfce-receipt-data.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { readSale } from '../../many-sales.ts';
import { comandaOfSale, issuedNfce, withoutItemTimes } from '../../reprint-sale.ts';
import type { VendaBusca, VendaDetalhe } from '../../venda-record.ts';
import { printSale } from './print-sale.ts';

/**
 * One receipt for them all, or none when a sale can't be read. False when that failed; the user has been told by then.
 * Reading many sales takes long, and ends without a word once the receipt is no longer wanted.
 */
export async function printSales(rows: readonly VendaBusca[], isWanted: () => boolean): Promise<boolean> {
  const [first, second] = rows;
  if (!first) return false;
  if (!second) return printSale(first, 'impressora');

  try {
    const read = await readWithNotes(rows, isWanted);
    const plain = read.filter(({ sale }) => !sale.comandaId);
    const ofComandas = read.filter(({ sale }) => sale.comandaId);
    return await printMultiSaleReceipt(
      plain.map(({ sale }) => sale),
      null,
      plain.map(({ nfce }) => nfce),
      await comandaBlocks(ofComandas, plain.length),
    );
  } catch (error) {
    if (isWanted()) toastApiError(toast.error, error, 'Erro ao imprimir');
    return false;
  }
}

interface ReadSale {
  sale: VendaDetalhe;
  nfce: NfceReceiptData | undefined;
}

function readWithNotes(rows: readonly VendaBusca[], isWanted: () => boolean): Promise<ReadSale[]> {
  return sixAtATime(rows, async ({ id, statusPagamento }) => {
    if (!isWanted()) throw new Error('Impressão interrompida.');
    const sale = await readSale(id);
    return { sale: { ...sale, statusPagamento: sale.statusPagamento || statusPagamento }, nfce: await issuedNfce(id) };
  });
}

/** They follow the receipt's plain sales. */
async function comandaBlocks(sales: readonly ReadSale[], plainCount: number): Promise<ExtraReceiptBlock[]> {
  if (sales.length === 0) return [];
  const paper = await getComandaPrintContext();
  return sales.map(({ sale, nfce }, place) => {
    const { checkin_previsto, checkout_previsto, ...comanda } = comandaOfSale(sale, nfce, paper.company.segmento);
    return {
      html: buildComandaBlockHtml(withoutItemTimes(comanda), paper, plainCount + place, plainCount + sales.length),
      totalReais: comanda.total_centavos / 100,
      isUndone: isUndone(sale.statusPagamento),
    };
  });
}
