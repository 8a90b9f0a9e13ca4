import { randomUUID } from 'node:crypto';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import { clientes } from '../customers/records/clientes.ts';
import { formFields } from '../frame/form-fields.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { type OrdemServico, ordensServico } from './records/ordens-servico.ts';

export function openServiceOrder(company: Records, form: Partial<OrdemServico>): OrdemServico {
  if (!form.cliente_id) throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione um cliente.');
  if (!form.itens?.length) throw new Refusal(400, 'DADOS_INVALIDOS', 'Adicione pelo menos um item.');
  const order = { ...emptyOrder, ...formFields(emptyOrder, form), numero: company.nextNumber(ordensServico, 'numero') };
  return company.insert(ordensServico, { ...order, ...derivedFields(company, order) });
}

export function changeServiceOrder(company: Records, id: string, form: Partial<OrdemServico>): OrdemServico {
  const order = { ...company.get(ordensServico, id), ...formFields(emptyOrder, form) };
  return company.update(ordensServico, id, { ...order, ...derivedFields(company, order) });
}

function derivedFields(
  company: Records,
  order: Pick<OrdemServico, 'cliente_id' | 'itens' | 'desconto_geral_centavos'>,
) {
  const itens = order.itens.map((item) => ({
    ...item,
    id: item.id ?? randomUUID(),
    total_centavos: roundCentavos(item.quantidade * item.preco_unitario_centavos) - item.desconto_centavos,
  }));
  const sum = itens.reduce((total, { total_centavos }) => total + total_centavos, 0);
  return {
    itens,
    cliente_nome: order.cliente_id ? company.get(clientes, order.cliente_id).nome : null,
    valor_total_centavos: sum - (order.desconto_geral_centavos ?? 0),
  };
}

const emptyOrder = {
  orcamento_id: null,
  status: 'aberta',
  prioridade: 'media',
  cliente_id: null,
  colaborador_id: null,
  prazo_entrega: null,
  veiculo_nome: null,
  veiculo_placa: null,
  veiculo_cor: null,
  diagnostico: null,
  aparelho_modelo: null,
  aparelho_senha: null,
  aparelho_checklist: null,
  forma_pagamento_id: null,
  parcelas: null,
  desconto_geral_centavos: 0,
  venda_id: null,
  observacoes: null,
  observacoes_internas: null,
  itens: [],
} satisfies Partial<OrdemServico>;
