import { randomUUID } from 'node:crypto';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import { tipoDoItem } from '../../src/renderer/quotes/orcamento-record.ts';
import { clientes } from '../customers/records/clientes.ts';
import { formFields } from '../frame/form-fields.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type ItemOrcamento, type Orcamento, orcamentos } from './records/orcamentos.ts';

export type QuoteForm = Partial<Omit<Orcamento, 'itens'>> & { itens?: QuoteLine[] };

type QuoteLine = Partial<ItemOrcamento> & Pick<ItemOrcamento, 'descricao' | 'quantidade' | 'preco_unitario_centavos'>;

export function createQuote({ caller, company }: LoggedInCall, form: QuoteForm): Orcamento {
  const fields = { ...blank, ...formFields(blank, form) };
  if (!fields.cliente_id) throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione um cliente.');
  return company.insert(orcamentos, {
    ...fields,
    ...derivedFields(company, fields),
    offline_id: form.offline_id ?? null,
    numero: company.nextNumber(orcamentos, 'numero'),
    status: 'emitido',
    usuario_id: caller.ownerId,
    responsavel_criacao_id: caller.account.id,
    venda_id: null,
    motivo_cancelamento: null,
  });
}

/** Fields that the form doesn't carry stay as they are. */
export function changeQuote(company: Records, id: string, form: QuoteForm): Orcamento {
  const before = company.get(orcamentos, id);
  if (!['rascunho', 'emitido', 'entregue'].includes(before.status)) {
    throw new Refusal(409, 'ORCAMENTO_ENCERRADO', 'Este orçamento não pode mais ser editado.');
  }
  const fields = { ...before, ...formFields(blank, form) };
  return company.update(orcamentos, id, { ...fields, ...derivedFields(company, fields) });
}

/** A line's total is worked out from it; this is the one place. */
export function lineTotal({ quantidade, preco_unitario_centavos, desconto_centavos }: ItemOrcamento): number {
  return Math.max(0, roundCentavos(quantidade * preco_unitario_centavos) - desconto_centavos);
}

function derivedFields(
  company: Records,
  form: Pick<QuoteForm, 'cliente_id' | 'itens' | 'desconto_geral_centavos' | 'colaborador_ids'>,
) {
  const itens = (form.itens ?? []).map((item) => ({
    ...blankItem,
    ...item,
    id: item.id ?? randomUUID(),
    tipo: tipoDoItem(item),
  }));
  if (itens.length === 0) throw new Refusal(400, 'DADOS_INVALIDOS', 'Adicione pelo menos um item.');
  const desconto_geral_centavos = form.desconto_geral_centavos ?? 0;
  const subtotal_centavos = itens.reduce(
    (sum, { quantidade, preco_unitario_centavos }) => sum + roundCentavos(quantidade * preco_unitario_centavos),
    0,
  );
  const valor_total_centavos = Math.max(
    0,
    itens.reduce((sum, item) => sum + lineTotal(item), 0) - desconto_geral_centavos,
  );
  return {
    itens,
    colaborador_ids: form.colaborador_ids ?? [],
    cliente_nome: form.cliente_id ? company.get(clientes, form.cliente_id).nome : null,
    desconto_geral_centavos,
    subtotal_centavos,
    total_descontos_centavos: subtotal_centavos - valor_total_centavos,
    valor_total_centavos,
  };
}

const blankItem = {
  produto_id: null,
  servico_id: null,
  desconto_centavos: 0,
  desconto_tipo: 'valor',
  desconto_percentual: null,
  codigo_tributacao_nacional: null,
  custo_unitario_centavos: null,
} satisfies Partial<ItemOrcamento>;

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
