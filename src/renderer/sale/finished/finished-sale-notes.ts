import type { Cliente } from '../../customers/cliente-record.ts';
import { toastApiError } from '../../data/api-error.ts';
import { type NfceReceiptData, nfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import { buscarNfceDaVenda, emitirNfceAgora, emitirNfeAgora } from '../../sales/notas-fiscais.ts';
import { vincularClienteVenda } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { emitGoodsNote, emitServiceNote, noteOf, running } from '../fiscal/emission.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { printFiscalReceipt } from './finished-sale-receipt.ts';
import { type FinishedSale, withCliente } from './finished-sale-record.ts';
import { changeFollowUp, type FollowUp, type NfceRequest } from './follow-up.ts';

const PAUSE_BEFORE_FISCAL_RECEIPT = 800;

/** The NFC-e, then the NFS-e of the services whatever became of it, then the fiscal receipt. */
export async function emitNfce(followUp: FollowUp, request: NfceRequest): Promise<void> {
  const { sale, nfse: before } = followUp.get();
  let nfse = noteOf(before) ? before : null;
  const isNfseDue = request.issuesNfse && sale.hasService && !nfse;
  changeFollowUp(followUp, { dialog: { name: 'nfce', nfce: running, request }, nfse });

  const nfce = await emitGoodsNote(() => requestNfce(sale, request));
  changeFollowUp(followUp, { dialog: { name: 'nfce', nfce, request }, nfse: isNfseDue ? running : nfse });
  if (isNfseDue) {
    nfse = await emitServiceNote(sale.venda.id);
    changeFollowUp(followUp, { nfse });
  }
  if (nfce.status !== 'sucesso') return;
  setTimeout(() => printFiscalReceipt(sale, nfce.note, noteOf(nfse)), PAUSE_BEFORE_FISCAL_RECEIPT);
}

async function requestNfce(sale: FinishedSale, { isAutomatic }: NfceRequest): Promise<NfceReceiptData> {
  if (sale.nfce?.status === 'autorizada') return readIssuedNfce(sale.venda.id);
  const { document, name } = isAutomatic ? noReceiptCustomer : sale.receiptCustomer;
  return (await emitirNfceAgora(sale.venda.id, document, name)).nfce;
}

/** The note that came with the sale names its key, but not the QR code that the receipt needs. */
async function readIssuedNfce(vendaId: string): Promise<NfceReceiptData> {
  const note = nfceReceiptData((await buscarNfceDaVenda(vendaId)).nota);
  if (!note) throw new Error('A nota autorizada não foi encontrada.');
  return note;
}

/** An NF-e needs a registered customer: a sale without one asks for its recipient first. */
export async function emitNfe(followUp: FollowUp): Promise<void> {
  const { venda, cliente } = followUp.get().sale;
  const clienteId = venda.cliente_id ?? cliente?.id;
  if (!clienteId) return changeFollowUp(followUp, { dialog: { name: 'recipient' } });

  changeFollowUp(followUp, { dialog: { name: 'nfe', nfe: running } });
  const nfe = await emitGoodsNote(async () => (await emitirNfeAgora(venda.id, clienteId)).nfe);
  changeFollowUp(followUp, { dialog: { name: 'nfe', nfe } });
}

export async function emitNfeTo(followUp: FollowUp, recipient: Cliente): Promise<void> {
  const { sale } = followUp.get();
  try {
    await vincularClienteVenda(sale.venda.id, recipient.id);
  } catch (error) {
    return toastApiError(toast.error, error, 'Não foi possível vincular o cliente');
  }
  changeFollowUp(followUp, { sale: withCliente(sale, recipient) });
  await emitNfe(followUp);
}
