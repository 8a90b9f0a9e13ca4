import type { ReceiptCustomer } from '../../../sale/receipt-customer-record.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { printReceipt, type ReceiptDestination, readForReceipt } from '../../print-receipt.ts';
import { issuedNfce } from '../../reprint-sale.ts';
import type { VendaDetalhe } from '../../venda-record.ts';

/** The sale that a receipt is wanted for: a row of the search, or a sale that was read back. */
export type ReceiptSubject = Pick<VendaDetalhe, 'id' | 'numero_venda' | 'cliente'> &
  Partial<
    Pick<VendaDetalhe, 'statusPagamento' | 'clienteNome' | 'clienteDocumento' | 'nomeConsumidor' | 'cpfConsumidor'>
  >;

/** Prints or saves a receipt, and tells the user how it went. `typed` fills in what the sale doesn't know of its consumer. */
export async function printSale(
  { id, statusPagamento }: ReceiptSubject,
  destino: ReceiptDestination,
  typed?: ReceiptCustomer,
): Promise<boolean> {
  const [read, nfceData] = await Promise.all([readForReceipt(id, destino), issuedNfce(id)]);
  if (!read) return false;
  const sale = {
    ...read,
    statusPagamento: read.statusPagamento || statusPagamento,
    nomeConsumidor: read.nomeConsumidor || typed?.name,
    cpfConsumidor: read.cpfConsumidor || typed?.document,
    enderecoConsumidor: read.enderecoConsumidor || typed?.address,
  };

  if (destino === 'impressora') {
    toast.info('Enviando para impressora', 'Estamos enviando o documento para a impressora configurada.');
  }
  if (!(await printReceipt(sale, nfceData, destino))) return false;
  if (destino === 'pdf') toast.success('PDF preparado', 'O recibo foi preparado para salvar em PDF.');
  else toast.success('Impressão enviada', 'O documento foi enviado para a impressora configurada.');
  return true;
}
