import type { Cliente } from '../../customers/cliente-record.ts';
import { toastApiError } from '../../data/api-error.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { type NfceReceiptData, nfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import { buscarNfceDaVenda } from '../../sales/notas-fiscais.ts';
import { vincularClienteVenda } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import {
  type Emission,
  emitGoodsNote,
  emitNfceNote,
  emitNfeNote,
  emitServiceNote,
  noteOf,
  running,
} from '../fiscal/emission.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { printFiscalReceipt, printServiceReceipt } from './finished-sale-receipt.ts';
import { type FinishedSale, hasCustomer, needsOnlyNfse, notesOf, withCliente } from './finished-sale-record.ts';
import { changeFollowUp, endFollowUp, type FollowUp, type NfceRequest, type NfseRequest } from './follow-up.ts';

const PAUSE_BEFORE_FISCAL_RECEIPT = 800;

/** The NFC-e with the NFS-e of the services, or the latter alone. */
export function emitNotes(
  followUp: FollowUp,
  company: Empresa | null | undefined,
  request: Pick<NfceRequest, 'isAutomatic'>,
): Promise<void> {
  const { sale } = followUp.get();
  if (needsOnlyNfse(sale, company)) return emitNfse(followUp, request);
  return emitNfce(followUp, { ...request, issuesNfse: notesOf(sale, company).precisaNFSe });
}

export async function emitNfse(followUp: FollowUp, request: NfseRequest): Promise<void> {
  const { sale } = followUp.get();
  changeFollowUp(followUp, { dialog: { ...request, name: 'nfse' }, nfse: running });
  const nfse = await emitServiceNote(sale.venda.id);
  changeFollowUp(followUp, { nfse });
  const note = noteOf(nfse);
  if (note) setTimeout(() => printServiceReceipt(sale, note), PAUSE_BEFORE_FISCAL_RECEIPT);
}

/** The NFC-e, then the NFS-e of the services whatever became of it, then the fiscal receipt. */
export async function emitNfce(followUp: FollowUp, request: NfceRequest): Promise<void> {
  const { sale, nfse: before } = followUp.get();
  let nfse = noteOf(before) ? before : null;
  const isNfseDue = request.issuesNfse && sale.hasService && !nfse;
  changeFollowUp(followUp, { dialog: { name: 'nfce', nfce: running, request }, nfse });

  const nfce = await requestNfce(sale, request);
  changeFollowUp(followUp, { dialog: { name: 'nfce', nfce, request }, nfse: isNfseDue ? running : nfse });
  if (isNfseDue) {
    nfse = await emitServiceNote(sale.venda.id);
    changeFollowUp(followUp, { nfse });
  }
  if (nfce.status !== 'sucesso') return;
  setTimeout(() => printFiscalReceipt(sale, nfce.note, noteOf(nfse)), PAUSE_BEFORE_FISCAL_RECEIPT);
}

function requestNfce(sale: FinishedSale, { isAutomatic }: NfceRequest): Promise<Emission<NfceReceiptData>> {
  if (sale.nfce?.status === 'autorizada') return emitGoodsNote(() => readIssuedNfce(sale.venda.id));
  const { document, name } = isAutomatic ? noReceiptCustomer : sale.receiptCustomer;
  return emitNfceNote(sale.venda.id, document, name);
}

/** The note that came with the sale names its key, but not the QR code that the receipt needs. */
async function readIssuedNfce(vendaId: string): Promise<NfceReceiptData> {
  const note = nfceReceiptData((await buscarNfceDaVenda(vendaId)).nota);
  if (!note) throw new Error('A nota autorizada não foi encontrada.');
  return note;
}

/** An NF-e needs a registered customer: a sale without one asks for its recipient first. */
export async function emitNfe(followUp: FollowUp): Promise<void> {
  const { venda, cliente, nfeRecipientId } = followUp.get().sale;
  const clienteId = nfeRecipientId ?? venda.cliente_id ?? cliente?.id;
  if (!clienteId) return changeFollowUp(followUp, { dialog: { name: 'recipient' } });

  changeFollowUp(followUp, { dialog: { name: 'nfe', nfe: running } });
  const nfe = await emitNfeNote(venda.id, clienteId);
  changeFollowUp(followUp, { dialog: { name: 'nfe', nfe } });
}

/** A sale without a customer becomes the recipient's. One that has a customer stays theirs: they may owe it. */
export async function emitNfeTo(followUp: FollowUp, recipient: Cliente): Promise<void> {
  const { sale } = followUp.get();
  const isLinked = hasCustomer(sale);
  try {
    if (!isLinked) await vincularClienteVenda(sale.venda.id, recipient.id);
  } catch (error) {
    return toastApiError(toast.error, error, 'Não foi possível vincular o cliente');
  }
  const named = isLinked ? sale : withCliente(sale, recipient);
  changeFollowUp(followUp, { sale: { ...named, nfeRecipientId: recipient.id } });
  await emitNfe(followUp);
}

/** The services have a note of their own, which an NFC-e that failed may have brought along. */
export async function goOnAfterNfe(followUp: FollowUp, company: Empresa | null | undefined): Promise<void> {
  const { sale, nfse } = followUp.get();
  const isNfseDue = notesOf(sale, company).precisaNFSe && !noteOf(nfse);
  if (isNfseDue) await emitNfse(followUp, { isAutomatic: false, followsNfe: true });
  else endFollowUp(followUp);
}
