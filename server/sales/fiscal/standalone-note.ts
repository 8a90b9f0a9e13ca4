/*
 * Drafts an NF-e from what a form sends, with no sale being billed. Operation, recipient,
 * reference, CFOP and items are checked in this order, and the first problem ends in a refusal. An
 * incoming note has to refer to an authorised note of a sale and may give back no more than is
 * left on it. The reference is kept in `avulsa.chave_referenciada`, by which `leftToReturn` later
 * finds what has gone back.
 */
import { roundCentavos } from '../../../src/renderer/data/money.ts';
import type { OperacaoNotaAvulsa } from '../../../src/renderer/sales/relatorio-fiscal-record.ts';
import { isSameState, kindOf } from '../../../src/renderer/sales/standalone-nfe/nota-avulsa-record.ts';
import type { Records } from '../../frame/records.ts';
import type { Empresa } from '../../settings/records/empresas.ts';
import { roundAmount } from '../../stock/stock-moves.ts';
import { type DestinatarioCompleto, type NotaFiscal, type NoteDraft, notasFiscais } from '../records/notas-fiscais.ts';
import { additionalData } from './additional-data.ts';
import { seriesOf } from './issue-note.ts';
import { refusedNote } from './refused-note.ts';

/** A note without a sale as it would be issued. It moves neither stock nor money. */
export function draftStandaloneNote(company: Records, empresa: Empresa, body: NotaAvulsaBody): NoteDraft {
  const { destinatario, chave_referenciada = null } = body;
  const kind = kindOf(body.operacao);
  if (!kind) throw refusedNote('Informe a operação da nota.');
  demandRecipient(destinatario);
  if (!kind.saida) demandReturnedNote(company, body);
  // A CFOP from the form wins; otherwise the states of recipient and company choose between the
  // two of the operation.
  const cfop = body.cfop ?? (isSameState(destinatario.uf, empresa.estado) ? kind.cfopDentro : kind.cfopFora);
  // The first digit tells the direction: 5102 passes for an outgoing note and 1202 for an incoming
  // one, but not the other way round. A CFOP from the form is checked like a derived one.
  if (!(kind.saida ? /^[567]\d{3}$/ : /^[123]\d{3}$/).test(cfop)) {
    throw refusedNote(`O CFOP ${cfop} não vale para uma nota de ${kind.saida ? 'saída' : 'entrada'}.`);
  }
  const itens = (body.itens ?? []).map(noteItem);
  if (itens.length === 0) throw refusedNote('A nota não tem itens.');

  const total = itens.reduce((sum, { total_centavos }) => sum + total_centavos, 0);
  return {
    tipo: 'nfe',
    venda_id: null,
    numero_venda: null,
    status: 'autorizada',
    serie: seriesOf(company, 'nfe'),
    emitente: { nome: empresa.nome, cnpj: empresa.cnpj },
    destinatario: { nome: destinatario.nome, documento: destinatario.documento },
    itens,
    total_centavos: total,
    dados_adicionais: additionalData(company, total),
    motivo_cancelamento: null,
    operacao: kind.value,
    avulsa: { cfop, destinatario, chave_referenciada, observacao: body.observacao ?? '' },
  };
}

/**
 * The assertion lets the caller use `destinatario` as present afterwards. It holds because a
 * missing one is read as an empty object and then fails at `nome`.
 */
function demandRecipient(destinatario: DestinatarioCompleto | undefined): asserts destinatario {
  const { nome, documento = '', endereco, cidade, uf, cep = '' } = destinatario ?? {};
  // Texts and test results stand side by side, as any falsy value counts as missing. A document or
  // CEP with dots or dashes is thus reported like an absent one.
  const missing = Object.entries({
    nome,
    'CPF ou CNPJ': /^(\d{11}|\d{14})$/.test(documento),
    endereço: endereco,
    cidade,
    estado: uf,
    CEP: /^\d{8}$/.test(cep),
  }).find(([, value]) => !value);
  if (missing) throw refusedNote(`O destinatário está sem ${missing[0]}.`);
}

function demandReturnedNote(company: Records, { venda_id, chave_referenciada, itens = [] }: NotaAvulsaBody): void {
  // The key has to belong to a note of the sale that is named; without a `venda_id` nothing is
  // found and the return is refused.
  const notes = venda_id ? company.list(notasFiscais, { where: { venda_id } }) : [];
  const nota = notes.find(({ chave, status }) => chave === chave_referenciada && status === 'autorizada');
  if (!nota) throw refusedNote('A devolução precisa referenciar a NF-e ou a NFC-e autorizada da venda.');

  const left = leftToReturn(company, nota);
  // Adds up all lines with the same description first: two lines of 2 are refused when 3 are left,
  // though each would fit alone. What the note doesn't list has 0 left.
  const excess = itens.find(({ descricao }) => quantityOf(itens, descricao) > (left.get(descricao) ?? 0));
  if (!excess) return;
  const sold = quantityOf(nota.itens, excess.descricao);
  // If what is left equals what was sold, nothing has gone back yet, and the message speaks of the
  // sale instead of the rest.
  const limit = left.get(excess.descricao) === sold ? 'foi vendido' : 'falta devolver';
  throw refusedNote(`A quantidade de "${excess.descricao}" passa do que ${limit}.`);
}

/** How much of each article on a sale's note no other note has given back yet, by description. */
export function leftToReturn(company: Records, { chave, itens }: NotaFiscal): Map<string, number> {
  // Only authorised notes count, so cancelling a return frees its quantities again. Of 5 sold,
  // returns of 2 and 1 leave 2.
  const returned = company
    .list(notasFiscais)
    .filter(({ status, avulsa }) => status === 'autorizada' && avulsa?.chave_referenciada === chave)
    .flatMap((nota) => nota.itens);
  // A description on several lines is set more than once, each time to the same sum.
  return new Map(
    itens.map(({ descricao }) => [
      descricao,
      roundAmount(quantityOf(itens, descricao) - quantityOf(returned, descricao)),
    ]),
  );
}

function quantityOf(lines: readonly { descricao: string; quantidade: number }[], wanted: string): number {
  // Rounded because sums of fractions drift: 0.1 + 0.2 is slightly more than 0.3, and a full
  // return would look like too much.
  return roundAmount(
    lines.reduce((sum, { descricao, quantidade }) => sum + (descricao === wanted ? quantidade : 0), 0),
  );
}

function noteItem({ descricao, ncm, quantidade, valor_unitario_centavos }: ItemBody) {
  if (!ncm) throw refusedNote(`O produto "${descricao}" está sem NCM. Informe o NCM no cadastro.`);
  // Negated as a whole so that NaN is refused too, as any comparison with it is false. A value of
  // zero is allowed, a quantity of zero isn't.
  if (!(quantidade > 0 && valor_unitario_centavos >= 0 && Number.isInteger(valor_unitario_centavos))) {
    throw refusedNote(`Confira a quantidade e o valor de "${descricao}".`);
  }
  // The unit value is in whole centavos, the quantity may be a fraction: 2.25 times 999 is
  // 2247.75, which becomes 2248.
  return { descricao, quantidade, total_centavos: roundCentavos(quantidade * valor_unitario_centavos) };
}

export interface NotaAvulsaBody {
  operacao: OperacaoNotaAvulsa;
  destinatario?: DestinatarioCompleto;
  itens?: ItemBody[];
  chave_referenciada?: string | null;
  /**
   * Read only for incoming notes, to find the note that `chave_referenciada` names.
   */
  venda_id?: string | null;
  cfop?: string | null;
  observacao?: string;
}

interface ItemBody {
  descricao: string;
  ncm?: string | null;
  quantidade: number;
  valor_unitario_centavos: number;
}
