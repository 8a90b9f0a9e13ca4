import { toCentavos } from '../../data/money.ts';
import { isValidCpfCnpjOrEmpty } from '../../data/valid-document.ts';
import type { NfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import type { VendaDetalhe } from '../../sales/venda-record.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Emission, emitNfceNote, emitServiceNote, noteOf } from '../fiscal/emission.ts';
import { companyFiscalFlags, fiscalDocumentsPending } from '../fiscal-needs.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { automaticMode, readCompany } from './after-sale.ts';
import { printFinishedSale, printFiscalReceipt, printServiceReceipt } from './finished-sale-receipt.ts';
import type { FinishedSale } from './finished-sale-record.ts';

/** For a sale that another screen than the counter has billed: prints or emits what the station does by itself, without a dialog. */
export async function autoPrintBilledSale(vendaId: string | null | undefined): Promise<void> {
  const mode = vendaId ? await automaticMode() : 'manual';
  if (!vendaId || mode === 'manual') return;
  const venda = await buscarVendaPorId(vendaId).catch(() => null);
  if (!venda) return tellFailure();
  if (mode === 'fiscal') return emitAndPrint(venda);
  if (!(await printFinishedSale(finishedSaleOf(venda), 'auto'))) tellFailure();
}

async function emitAndPrint(venda: VendaDetalhe): Promise<void> {
  const company = await readCompany().catch(() => undefined);
  if (company?.tipo_cupom !== 'nfce' || venda.valorTotal === 0) return;
  const { precisaNFCe, precisaNFSe } = fiscalDocumentsPending(venda, companyFiscalFlags(company));
  const nfce = precisaNFCe ? await emitNfce(venda) : null;
  const nfse = precisaNFSe ? await emitServiceNote(venda.id) : null;
  for (const emission of [nfce, nfse]) {
    if (emission?.status === 'erro') toast.error('Nota fiscal não emitida', `${emission.error} Emita-a em Vendas.`);
  }

  const [goodsNote, serviceNote] = [noteOf(nfce), noteOf(nfse)];
  if (goodsNote) await printFiscalReceipt(finishedSaleOf(venda), goodsNote, serviceNote);
  else if (serviceNote) await printServiceReceipt(finishedSaleOf(venda), serviceNote);
}

/** The tax authority refuses a wrong document. The sale search asks for the right one before it sends the note. */
async function emitNfce({ id, clienteDocumento, cpfConsumidor }: VendaDetalhe): Promise<Emission<NfceReceiptData>> {
  const isWrong = !clienteDocumento && !isValidCpfCnpjOrEmpty(cpfConsumidor ?? '');
  return isWrong ? { status: 'erro', error: 'O CPF ou CNPJ do cliente é inválido.' } : emitNfceNote(id);
}

function finishedSaleOf(venda: VendaDetalhe): FinishedSale {
  return {
    venda: {
      id: venda.id,
      numero_venda: venda.numero_venda,
      total_centavos: toCentavos(venda.valorTotal),
      cliente_id: venda.clienteId,
      cliente_nome: venda.clienteNome ?? venda.cliente,
      cliente_cpf: venda.clienteDocumento,
    },
    nfce: null,
    cliente: null,
    receiptCustomer: noReceiptCustomer,
    hasGoods: venda.temItemProduto !== false,
    hasService: venda.temItemServico === true,
    hasUnregisteredItem: false,
  };
}

function tellFailure(): void {
  toast.error('Falha na autoimpressao', 'Não foi possível enviar o cupom para a impressora configurada.');
}
