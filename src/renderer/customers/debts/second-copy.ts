import { formatDateTimeSecondsBr } from '../../data/dates.ts';
import { printAbatimentoReceipt } from '../../printing/receipts/debt-receipt.ts';
import { obterReciboAbatimento } from '../../sales/contas-receber.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { paymentFigures } from './receipt-content.ts';

interface PastPayment {
  vendaId: string;
  /** Exactly as the history gave it: the server finds the payment by this text. */
  momento: string;
  clienteNome?: string;
}

/** Prints the receipt of a past debt payment again; without its items when the sale can't be read. True when printed. */
export async function reimprimirReciboAbatimento({ vendaId, momento, clienteNome }: PastPayment): Promise<boolean> {
  const [receipt, sale] = await Promise.all([
    obterReciboAbatimento(vendaId, momento),
    buscarVendaPorId(vendaId).catch(() => null),
  ]);
  if (!receipt) throw new Error('Não foi possível localizar esse abatimento na venda.');
  return printAbatimentoReceipt({
    ...paymentFigures(receipt),
    segundaVia: true,
    numeroVenda: String(receipt.numero_venda ?? vendaId),
    clienteNome: receipt.cliente_nome || clienteNome,
    dataHora: formatServerDateTimeBr(momento),
    itens: sale?.itens,
  });
}

/** 05/03/2024, 14:07:00, as on the first copy. */
function formatServerDateTimeBr(moment: string): string {
  return formatDateTimeSecondsBr(moment).replace(' ', ', ') || moment;
}
