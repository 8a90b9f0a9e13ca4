import type { PrintLogEntry } from '../../comandas/preparo-record.ts';
import { buscarConfigImpressao } from '../../data/company/impressao.ts';
import { truncateErrorMessage } from '../../printing/automatic/auto-print-reservation.ts';
import { clampCopies } from '../../printing/copies.ts';
import { buscarStatusImpressaoAutomatica, registrarHistoricoImpressao } from '../../printing/print-history.ts';
import type { NfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import { printSaleReceipt, type SaleReceiptOptions } from '../../printing/receipts/sale-receipt.ts';
import type { NfseReceiptData } from '../../printing/receipts/sale-receipt-content.ts';
import type { SaleToPrint } from '../../printing/receipts/sale-receipt-record.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { withNoteFoot } from '../fiscal/emission.ts';
import type { FinishedSale } from './finished-sale-record.ts';

type PrintKind = PrintLogEntry['tipo_impressao'];
type FiscalData = Pick<SaleReceiptOptions, 'cupomFiscal' | 'nfceData' | 'nfseData'>;

/** True when the receipt is out; a failure has been shown by then. A sale prints automatically only once. */
export async function printFinishedSale(
  sale: FinishedSale,
  kind: PrintKind,
  fiscal: FiscalData = {},
): Promise<boolean> {
  const copies = await counterCopies();
  const log = (failure: string | null) =>
    logPrint(sale, { kind, copies, isFiscal: Boolean(fiscal.cupomFiscal), failure });
  try {
    if (kind === 'auto' && (await wasPrintedAutomatically(sale))) return true;
    const isPrinted = await printSaleReceipt({ ...(await receiptOf(sale)), ...fiscal, copies });
    log(isPrinted ? null : 'Não foi possível abrir a impressao do cupom.');
    return isPrinted;
  } catch (error) {
    log(truncateErrorMessage(error) ?? '');
    toast.error('Erro ao imprimir', 'Não foi possível abrir a impressão do cupom.');
    return false;
  }
}

export async function printFiscalReceipt(
  sale: FinishedSale,
  nfce: NfceReceiptData,
  nfse?: NfseReceiptData,
): Promise<boolean> {
  const nfceData = await withNoteFoot(sale.venda.id, nfce);
  return printFinishedSale(sale, 'reimpressao', { cupomFiscal: true, nfceData, nfseData: nfse });
}

/** With an NFS-e that no NFC-e brings along. */
export function printServiceReceipt(sale: FinishedSale, nfse: NfseReceiptData): Promise<boolean> {
  return printFinishedSale(sale, 'reimpressao', { nfseData: nfse });
}

export async function saveFinishedSalePdf(sale: FinishedSale, modelo: SaleReceiptOptions['modelo']): Promise<void> {
  const isSaved = await printSaleReceipt({ ...(await receiptOf(sale)), modelo, destino: 'pdf' });
  if (!isSaved) toast.error('Erro ao salvar PDF', 'Não foi possível salvar o cupom em PDF.');
}

async function counterCopies(): Promise<number> {
  const printers = await buscarConfigImpressao().catch(() => null);
  return clampCopies(printers?.balcao?.quantidade_vias_cupom);
}

/** Only this station knows a sale that it made offline. */
async function wasPrintedAutomatically({ venda }: FinishedSale): Promise<boolean> {
  if (venda.offline) return false;
  const receipt = { tipo_origem: 'venda', tipo_documento: 'cupom_venda', chave_grupo: venda.id } as const;
  return (await buscarStatusImpressaoAutomatica(receipt)).ja_impresso;
}

async function receiptOf(sale: FinishedSale): Promise<SaleReceiptOptions> {
  const { cliente, receiptCustomer } = sale;
  return {
    sale: await readBack(sale),
    customer: cliente,
    manualCustomerName: receiptCustomer.name,
    manualCustomerCpf: receiptCustomer.document,
    manualCustomerAddress: receiptCustomer.address,
  };
}

const READ_TRIES = 3;
const PAUSE_AFTER_FAILED_READ = 150;

/** The sale as it was stored; when that can't be read, as its post answered. */
async function readBack({ venda }: FinishedSale): Promise<SaleToPrint> {
  for (let tried = 1; tried <= READ_TRIES; tried++) {
    try {
      const saved = await buscarVendaPorId(venda.id);
      if (saved) return saved;
    } catch {
      if (tried < READ_TRIES) await new Promise((resume) => setTimeout(resume, PAUSE_AFTER_FAILED_READ));
    }
  }
  return venda;
}

interface PrintOutcome {
  kind: PrintKind;
  copies: number;
  isFiscal: boolean;
  failure: string | null;
}

/** Nobody waits for the history: paper that is out stays out, whether or not the server hears of it. */
function logPrint(
  { venda, cliente, receiptCustomer }: FinishedSale,
  { kind, copies, isFiscal, failure }: PrintOutcome,
): void {
  registrarHistoricoImpressao({
    tipo_origem: 'venda',
    tipo_documento: isFiscal ? 'cupom_fiscal_venda' : 'cupom_venda',
    origem_id: venda.id,
    tipo_impressao: kind,
    quantidade_vias: copies,
    vias_impressas: failure === null ? copies : 0,
    status: failure === null ? 'sucesso' : 'falha',
    mensagem_erro: failure,
    payload_snapshot: {
      chave_grupo: venda.id,
      venda_id: venda.id,
      numero_venda: venda.numero_venda,
      total_centavos: venda.total_centavos,
      copies,
      cupom_fiscal: isFiscal,
      cliente_nome: cliente?.nome || receiptCustomer.name || venda.cliente_nome || null,
      cliente_cpf: receiptCustomer.document || venda.cliente_cpf || null,
    },
  }).catch(() => undefined);
}
