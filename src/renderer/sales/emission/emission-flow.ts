import type { Cliente } from '../../customers/cliente-record.ts';
import { buscarClientePorId } from '../../customers/clientes.ts';
import { isValidCpfCnpjOrEmpty } from '../../data/valid-document.ts';
import {
  type Emission,
  emitNfceNote,
  emitNfeNote,
  emitServiceNote,
  lacksRecipientData,
  running,
  withNoteFoot,
} from '../../sale/fiscal/emission.ts';
import type { PendingDocuments } from '../../sale/fiscal-needs.ts';
import type { ReceiptCustomer } from '../../sale/receipt-customer-record.ts';
import type { NoteKind } from '../nota-fiscal-record.ts';
import { printReceipt, readForReceipt } from '../print-receipt.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import type { VendaBusca } from '../venda-record.ts';
import { vincularClienteVenda } from '../vendas.ts';

/** A dialog on the way to a sale's notes, with what its buttons do. */
export type EmissionStep = { leave: () => void } & (
  | { name: 'document'; numero: number | string; nfce: () => void; nfe: () => void }
  | { name: 'consumer'; vendaId: string; known: ReceiptCustomer; correct: (consumer: ReceiptCustomer) => void }
  | { name: 'recipient'; ofSale?: VendaBusca; choose: (cliente: Cliente) => void }
  | { name: 'progress'; kind: NoteKind; emission: NoteEmission; retry: () => void }
  | { name: 'incomplete'; cliente: Cliente }
);

type NoteEmission = Emission<{ chave?: string | null; numero?: number | string | null }>;

interface EmissionScreen {
  /** Null ends the flow. */
  show: (step: EmissionStep | null) => void;
  onIssued: (kind: NoteKind) => void;
}

/**
 * Issues what a sale lacks: the note of its goods and, once that dialog is left, the NFS-e. Where the user chooses the
 * note of the goods, or leaves a question, the NFS-e waits for the next time.
 */
export function startEmission(sale: VendaBusca, pending: PendingDocuments, { show, onIssued }: EmissionScreen): void {
  const end = () => show(null);
  let consumer = { name: sale.nomeConsumidor || '', document: sale.cpfConsumidor || '', address: '' };
  const afterGoods = pending.precisaNFSe && !pending.precisaEscolherProduto ? issueNfse : end;

  if (pending.precisaEscolherProduto) {
    show({ name: 'document', numero: sale.numero_venda, nfce: issueNfce, nfe: startNfe, leave: end });
  } else if (pending.precisaNFCe) void issueNfce();
  else if (pending.precisaNFe) startNfe();
  else void afterGoods();

  async function issueNfce() {
    if (!sale.clienteDocumento && !isValidCpfCnpjOrEmpty(consumer.document)) {
      return show({ name: 'consumer', vendaId: sale.id, known: consumer, correct: issueWith, leave: end });
    }
    const cpfConsumidor = sale.clienteDocumento || consumer.document;
    const nomeConsumidor = sale.clienteNome || consumer.name;
    const finish = begin('nfce', issueNfce, afterGoods);
    const emission = await emitNfceNote(sale.id, cpfConsumidor, nomeConsumidor);
    finish(emission);
    if (emission.status !== 'sucesso') return;

    await new Promise((resolve) => setTimeout(resolve, PAUSE_BEFORE_PRINTING_MS));
    const [read, nfce] = await Promise.all([
      readForReceipt(sale.id, 'impressora'),
      withNoteFoot(sale.id, emission.note),
    ]);
    if (read) await printReceipt({ ...read, cpfConsumidor, nomeConsumidor }, nfce, 'impressora');
  }

  function issueWith(corrected: ReceiptCustomer) {
    consumer = corrected;
    void issueNfce();
  }

  function startNfe() {
    // A cancelled one may have gone to the wrong company.
    if (sale.clienteId && sale.nfeStatus !== 'cancelada') void issueNfe();
    else {
      const ofSale = sale.clienteId ? sale : undefined;
      show({ name: 'recipient', ofSale, choose: ({ id }) => issueNfe(id), leave: end });
    }
  }

  async function issueNfe(recipientId?: string) {
    const finish = begin('nfe', () => issueNfe(recipientId), afterGoods);
    // A sale that has a customer stays theirs: they may owe it. The note names its recipient, linked to the sale or not.
    if (recipientId && !sale.clienteId) await vincularClienteVenda(sale.id, recipientId).catch(() => undefined);
    const emission = await emitNfeNote(sale.id, recipientId);
    const cliente = await incompleteRecipient(emission, recipientId ?? sale.clienteId);
    finish(emission);
    if (cliente) show({ name: 'incomplete', cliente, leave: end });
  }

  async function issueNfse() {
    const finish = begin('nfse', issueNfse, end);
    finish(await emitServiceNote(sale.id));
  }

  /** Shows a note on its way; the function that it answers shows how that ended. */
  function begin(kind: NoteKind, retry: () => void, leave: () => void) {
    show({ name: 'progress', kind, emission: running, retry, leave });
    return (emission: NoteEmission) => {
      if (emission.status === 'sucesso') onIssued(kind);
      show({ name: 'progress', kind, emission, retry, leave });
      // After a failure too: the note may have been authorised, and only the answer lost.
      refreshAfterSale();
    };
  }
}

/** Time to see that the note was authorised, before a print dialog covers it. */
const PAUSE_BEFORE_PRINTING_MS = 800;

/** The customer for whose missing data an NF-e was refused, if their record can be read. */
async function incompleteRecipient(emission: NoteEmission, clienteId: string | null): Promise<Cliente | null> {
  return clienteId && lacksRecipientData(emission) ? buscarClientePorId(clienteId).catch(() => null) : null;
}
