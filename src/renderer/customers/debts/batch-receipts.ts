import { apiErrorMessage } from '../../data/api-error.ts';
import { buscarConfigImpressao } from '../../data/company/impressao.ts';
import { printAbatimentoReceipt } from '../../printing/receipts/debt-receipt.ts';
import { listarVendasPendentesCliente } from '../../sales/contas-receber.ts';
import { saleDebt } from '../../sales/receivables/sale-debt-rules.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { PaidLine, PaymentBatch } from './payment-batch.ts';

/** Where the counter's printer is set to do so. A receipt that fails stops none, and is told once. */
export async function autoPrintReceipts(batch: PaymentBatch): Promise<void> {
  const printers = await buscarConfigImpressao().catch(() => null);
  if (printers?.balcao?.modo_auto_impressao_venda !== 'nao_fiscal') return;

  const print = await receiptPrinter(batch);
  const failures: unknown[] = [];
  for (const line of batch.lines) await print(line).catch((error) => failures.push(error));
  if (failures.length > 0) tellPrintFailure(failures[0]);
}

/** Stops at the first receipt that fails. */
export async function printReceipts(batch: PaymentBatch): Promise<void> {
  const print = await receiptPrinter(batch);
  for (const line of batch.lines) await print(line, batch.dataHora);
}

export function tellPrintFailure(error: unknown): void {
  toast.error('Erro ao imprimir', apiErrorMessage(error));
}

/** All receipts of a batch name the same debt: what is left after its last payment. */
async function receiptPrinter({ clienteId, clienteNome }: PaymentBatch) {
  const totalEmAbertoTodasContasCentavos = await customerOpenDebtCentavos(clienteId);
  return async ({ vendaId, ...figures }: PaidLine, dataHora?: string) => {
    const sale = await buscarVendaPorId(vendaId);
    const receipt = { ...figures, clienteNome, dataHora, totalEmAbertoTodasContasCentavos, itens: sale?.itens };
    if (!(await printAbatimentoReceipt(receipt))) throw new Error('Não foi possível imprimir o recibo.');
  };
}

/** 0 when it can't be read, which leaves the line off the receipt. */
async function customerOpenDebtCentavos(clienteId: string): Promise<number> {
  const sales = await listarVendasPendentesCliente(clienteId).catch(() => []);
  return sales.reduce((sum, sale) => sum + saleDebt(sale).totalAtualizadoCentavos, 0);
}
