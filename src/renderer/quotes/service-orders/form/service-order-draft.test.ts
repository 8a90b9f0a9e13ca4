/*
 * Follows a service order from draft or record to the body that is sent, for new and for edited
 * orders. The cases take the same steps as the form: editedFields first, then newServiceOrder or
 * editedServiceOrder with the priced lines. The lines come from linesOf, which stands in for the
 * React hook.
 */
import { expect, test } from 'vitest';
import type { OrdemServico } from '../../ordem-servico-record.ts';
import { editableGeneralDiscount, editableLine, quoteTotals } from '../../pricing/quote-pricing-rules.ts';
import type { QuoteLines } from '../../pricing/use-quote-lines.ts';
import {
  blankServiceOrder,
  editedFields,
  editedServiceOrder,
  newServiceOrder,
  type ServiceOrderDraft,
  startOfServiceOrder,
} from './service-order-draft.ts';

const cliente = { id: 'c1', nome: 'Caio', cpfCnpj: '', telefone: '', email: '' };
/**
 * The least that can be saved: a customer, and the blank draft for the rest.
 */
const bare: ServiceOrderDraft = { ...blankServiceOrder().draft, cliente };
/**
 * Amounts are in centavos, so 2500 is R$ 25,00. The discounts of 500 and 450 have to survive the
 * way into the editable form and back.
 */
const stored = {
  itens: [
    {
      tipo: 'servico',
      descricao: 'Limpeza',
      quantidade: 2,
      preco_unitario_centavos: 2500,
      desconto_centavos: 500,
      desconto_tipo: 'valor',
    },
  ],
  desconto_geral_centavos: 450,
} as const;
/**
 * linesOf is declared further down, but function declarations are hoisted, so it can be called
 * here.
 */
const lines = linesOf(stored);

// toEqual fails on extra fields, nulls included, so this also shows that the device fields stay
// out for 'varejo'.
test('a new order is open and leaves out what is empty', () => {
  expect(newServiceOrder(editedFields(bare, 'varejo'), lines)).toEqual({
    cliente_id: 'c1',
    prioridade: 'media',
    status: 'aberta',
    desconto_geral_centavos: 450,
    itens: [expect.objectContaining({ desconto_centavos: 500, preco_unitario_centavos: 2500 })],
  });
});

test('an edited order says what was emptied, and keeps its status', () => {
  // The 'assistencia_tecnica' segment brings in the device fields; a blank device sends its
  // checklist as an empty list, not as null.
  const edit = editedServiceOrder(editedFields(bare, 'assistencia_tecnica'), lines);
  expect(edit).toMatchObject({
    colaborador_id: null,
    prazo_entrega: null,
    veiculo_placa: null,
    aparelho_checklist: [],
  });
  expect(edit).not.toHaveProperty('status');
});

test('an order that is saved untouched is the same again', () => {
  const ordem = {
    ...stored,
    cliente_id: 'c1',
    colaborador_id: 'm1',
    prioridade: 'alta',
    prazo_entrega: '2027-01-05T00:00:00Z',
    veiculo_nome: ' Tucano ',
    observacoes: 'Ligar antes',
  } as unknown as OrdemServico;
  // The deadline loses its time on the way, while the spaces around ' Tucano ' are kept: texts are
  // not trimmed.
  const start = startOfServiceOrder(ordem);
  expect(editedServiceOrder(editedFields(start.draft, 'varejo'), linesOf(ordem))).toMatchObject({
    cliente_id: 'c1',
    colaborador_id: 'm1',
    prioridade: 'alta',
    prazo_entrega: '2027-01-05',
    veiculo_nome: ' Tucano ',
    observacoes: 'Ligar antes',
    desconto_geral_centavos: 450,
  });
});

/**
 * Builds the lines with the same pricing rules the app uses, without rendering a component. It
 * fills only itens, descontoGeral and totals, which is why the result is cast; a test that needs
 * more of QuoteLines must add it here.
 */
function linesOf(ordem: Pick<OrdemServico, 'desconto_geral_centavos'> & { itens?: readonly object[] }): QuoteLines {
  const itens = (ordem.itens ?? []).map((item) => editableLine(item as Parameters<typeof editableLine>[0]));
  const descontoGeral = editableGeneralDiscount(ordem as Parameters<typeof editableGeneralDiscount>[0]);
  return { itens, descontoGeral, totals: quoteTotals(itens, descontoGeral) } as unknown as QuoteLines;
}
