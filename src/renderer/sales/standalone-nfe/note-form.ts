import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { parseCommaDecimalText } from '../../data/numbers.ts';
import type { OperacaoNotaAvulsa } from '../relatorio-fiscal-record.ts';
import { exceedsSold, type ItemRow, saleRows, sentItems, withoutSoldQuantity } from './item-rows.ts';
import type {
  DestinatarioNotaAvulsa,
  DestinatarioRecebido,
  ModalidadeFrete,
  NotaAvulsaPayload,
  VendaDevolvida,
} from './nota-avulsa-record.ts';
import { overrideError } from './note-cfop.ts';
import { isRecipientComplete, recipientFrom } from './note-recipient.ts';

/** A stand-alone NF-e as it is being typed. */
export interface NoteForm {
  operacao: OperacaoNotaAvulsa | null;
  saleNumber: string;
  returnedSale: Pick<VendaDevolvida, 'chave' | 'venda_id' | 'numero_venda'> | null;
  /** The recipient's document with its punctuation. */
  documentText: string;
  recipient: DestinatarioNotaAvulsa;
  isEditingRecipient: boolean;
  rows: readonly ItemRow[];
  modFrete: ModalidadeFrete;
  volumes: string;
  especie: string;
  pesoBruto: string;
  pesoLiquido: string;
  carrierName: string;
  carrierDocument: string;
  carrierUf: string;
  observacao: string;
  /** Empty while the kind's own CFOP applies. */
  cfop: string;
}

/** With a sale's number, the note begins as the return of that sale. */
export function blankNote(saleNumber = ''): NoteForm {
  return {
    operacao: saleNumber ? 'devolucao_venda' : null,
    saleNumber,
    returnedSale: null,
    documentText: '',
    recipient: recipientFrom({}),
    isEditingRecipient: false,
    rows: [],
    modFrete: '9',
    volumes: '1',
    especie: 'Caixa',
    pesoBruto: '',
    pesoLiquido: '',
    carrierName: '',
    carrierDocument: '',
    carrierUf: '',
    observacao: '',
    cfop: '',
  };
}

export function withKind(operacao: OperacaoNotaAvulsa, { rows }: Pick<NoteForm, 'rows'>): Partial<NoteForm> {
  const modFrete = operacao === 'remessa_conserto' ? '1' : '9';
  const leaving = operacao !== 'devolucao_venda' && { returnedSale: null, rows: rows.map(withoutSoldQuantity) };
  return { operacao, cfop: '', modFrete, ...leaving };
}

export function withRecipient(record: DestinatarioRecebido): Partial<NoteForm> {
  const recipient = recipientFrom(record);
  const documentText = formatCpfCnpj(recipient.documento);
  return { recipient, documentText, isEditingRecipient: !isRecipientComplete(recipient) };
}

export function withReturnedSale(sale: VendaDevolvida): Partial<NoteForm> {
  const { chave, venda_id, numero_venda, destinatario } = sale;
  const returnedSale = { chave, venda_id, numero_venda };
  return { returnedSale, rows: saleRows(sale), ...(destinatario && withRecipient(destinatario)) };
}

/** The errors stand in the order in which the user is told of them. */
export function checkNote(form: NoteForm) {
  const isReturn = form.operacao === 'devolucao_venda';
  const returnedSale = isReturn ? form.returnedSale : null;
  const body: NotaAvulsaPayload = {
    operacao: form.operacao,
    destinatario: form.recipient,
    itens: sentItems(form.rows),
    chave_referenciada: returnedSale?.chave ?? null,
    venda_id: returnedSale?.venda_id ?? null,
    cfop: form.cfop || null,
    transporte: isReturn ? { modFrete: '9', volume: null, transportadora: null } : shipping(form),
    observacao: form.observacao,
  };
  const errors = {
    operacao: form.operacao ? null : 'Escolha o que você está fazendo.',
    returnedSale: isReturn && !returnedSale ? 'Busque a venda que está sendo devolvida.' : null,
    recipient: isRecipientComplete(form.recipient) ? null : 'Complete os dados de quem vai receber a nota.',
    rows: rowsError(form.rows, body.itens),
    cfop: overrideError(form.cfop),
  };
  return { body, errors };
}

function rowsError(rows: readonly ItemRow[], sent: NotaAvulsaPayload['itens']): string | null {
  if (sent.length === 0) return 'Adicione pelo menos um produto.';
  const excess = rows.find(exceedsSold);
  return excess ? `A quantidade de ${excess.item.descricao} passa do que foi vendido.` : null;
}

function shipping(form: NoteForm): NotaAvulsaPayload['transporte'] {
  const { carrierName: nome, carrierDocument: documento, carrierUf: uf } = form;
  return {
    modFrete: form.modFrete,
    volume: {
      quantidade: parseCommaDecimalText(form.volumes),
      especie: form.especie,
      pesoBruto: parseCommaDecimalText(form.pesoBruto),
      pesoLiquido: parseCommaDecimalText(form.pesoLiquido),
    },
    transportadora: nome.trim() ? { nome, documento, uf } : null,
  };
}
