/*
 * Creates and edits quotes from forms. Lines are completed first by quoteLines, with an id, a type
 * and a cost; then derivedFields works out the totals and the customer's name from the merged
 * result. Both paths end in these two steps, so stored totals follow the stored lines and discount
 * and not figures sent by the form. An edit also has to pass two checks before anything is
 * written: the quote's status and the state that the form was based on.
 */
import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { tipoDoItem, withCosts } from '../../src/renderer/quotes/orcamento-record.ts';
import { savedTotals } from '../../src/renderer/quotes/pricing/saved-totals-rules.ts';
import { clientes } from '../customers/records/clientes.ts';
import { formFields } from '../frame/form-fields.ts';
import { demandLatestState } from '../frame/latest-state.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { clockTimeInBrazil } from '../frame/sao-paulo-time.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import { getQuote } from './quote-status.ts';
import { type ItemOrcamento, type Orcamento, orcamentos } from './records/orcamentos.ts';

export type QuoteForm = Partial<Omit<Orcamento, 'itens'>> & { itens?: QuoteLine[] };

/**
 * The least a line must bring is description, quantity and unit price. The rest comes from
 * blankItem or is worked out.
 */
type QuoteLine = Partial<ItemOrcamento> & Pick<ItemOrcamento, 'descricao' | 'quantidade' | 'preco_unitario_centavos'>;

export function createQuote({ caller, company }: LoggedInCall, form: QuoteForm): Orcamento {
  const fields = { ...blank, ...formFields(blank, form), itens: quoteLines(company, form.itens) };
  // Checked here and not in derivedFields, which accepts a quote without a customer and stores a
  // null name for it.
  if (!fields.cliente_id) throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione um cliente.');
  // Properties are evaluated from top to bottom, so derivedFields refuses a quote without items
  // before a number is asked for. Status, author and sale come after the form's fields and can't
  // be set by them.
  return company.insert(orcamentos, {
    ...fields,
    ...derivedFields(company, fields),
    offline_id: form.offline_id ?? null,
    numero: company.nextNumber(orcamentos, 'numero'),
    status: 'emitido',
    usuario_id: caller.ownerId,
    responsavel_criacao_id: caller.author.id,
    venda_id: null,
    motivo_cancelamento: null,
  });
}

/** Fields that the form doesn't carry stay as they are. */
export function changeQuote(company: Records, id: string, form: QuoteForm): Orcamento {
  // getQuote leaves out deleted quotes, so editing one answers 404.
  const before = getQuote(company, id);
  if (!['rascunho', 'emitido', 'entregue'].includes(before.status)) {
    throw new Refusal(409, 'ORCAMENTO_ENCERRADO', 'Este orçamento não pode mais ser editado.');
  }
  // A change of status alone outdates no form.
  demandLatestState(form.atualizado_em, clockTimeInBrazil(before.editado_em ?? before.criado_em));
  // Lines are replaced as a whole, never merged: leaving itens out keeps them, and an empty list
  // is refused by derivedFields. The earlier lines go along so that costs already recorded can be
  // carried over.
  const itens = form.itens ? quoteLines(company, form.itens, before.itens) : before.itens;
  const fields = { ...before, ...formFields(blank, form), itens };
  const editado_em = new Date().toISOString();
  // Totals are worked out again even if no line changed, because a new general discount alone
  // changes them.
  return company.update(orcamentos, id, { ...fields, ...derivedFields(company, fields), editado_em });
}

/** What one of a product costs now; null for one without a cost. */
export function costOf(produto: Produto | undefined): number | null {
  // A cost of 0 counts as none and gives null as well. Otherwise 8.5 becomes 850.
  return produto?.custo ? toCentavos(produto.custo) : null;
}

function quoteLines(
  company: Records,
  lines: readonly QuoteLine[] = [],
  before: readonly ItemOrcamento[] = [],
): ItemOrcamento[] {
  // Handed over as a function, so withCosts can ask for today's cost of a line. Lines without a
  // product, or whose product isn't found, have none.
  const costToday = ({ produto_id }: QuoteLine) => costOf(produto_id ? company.find(produtos, produto_id) : undefined);
  // The line's own values override the defaults, and an id that it brings is kept; only lines
  // without one get a new UUID.
  return withCosts(lines, before, costToday).map((line) => ({
    ...blankItem,
    ...line,
    id: line.id ?? randomUUID(),
    tipo: tipoDoItem(line),
  }));
}

function derivedFields(
  company: Records,
  form: Pick<Orcamento, 'cliente_id' | 'itens'> & Pick<QuoteForm, 'desconto_geral_centavos' | 'colaborador_ids'>,
) {
  const { itens } = form;
  // Both creating and changing pass through here, so no quote is saved without lines.
  if (itens.length === 0) throw new Refusal(400, 'DADOS_INVALIDOS', 'Adicione pelo menos um item.');
  return {
    colaborador_ids: form.colaborador_ids ?? [],
    cliente_nome: form.cliente_id ? company.get(clientes, form.cliente_id).nome : null,
    ...savedTotals(itens, form.desconto_geral_centavos ?? 0),
  };
}

/**
 * Used where a line leaves these out, so a stored line has null and not a missing property.
 */
const blankItem = {
  produto_id: null,
  servico_id: null,
  desconto_centavos: 0,
  desconto_tipo: 'valor',
  desconto_percentual: null,
  codigo_tributacao_nacional: null,
  custo_unitario_centavos: null,
} satisfies Partial<ItemOrcamento>;

/**
 * The defaults of a new quote, and the pattern that formFields gets for both creating and
 * changing. Number, status, sale and totals aren't listed because the server sets them.
 */
const blank = {
  pedido_id: null,
  cliente_id: null,
  colaborador_ids: [],
  validade: null,
  observacoes: null,
  observacoes_internas: null,
  forma_pagamento_id: null,
  observacoes_pagamento: null,
  parcelas: null,
  valor_entrada_centavos: null,
  veiculo_nome: null,
  veiculo_cor: null,
  veiculo_placa: null,
  veiculo_km: null,
  veiculo_ano: null,
  evidencias_fotos: null,
  aparelho_modelo: null,
  aparelho_senha: null,
  aparelho_checklist: null,
  desconto_geral_centavos: 0,
  itens: [],
} satisfies QuoteForm;
