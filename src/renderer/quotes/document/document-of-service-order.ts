/*
 * Maps a stored service order onto the same sheet data that quotes use, and has the document built
 * from it. It gives a delivery deadline where a quote gives its validity.
 */
import { parseAparelhoChecklist } from '../aparelho-record.ts';
import { tipoDoItem } from '../orcamento-record.ts';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { paymentText } from '../pricing/payment-text.ts';
import { storedTotals } from '../pricing/quote-pricing-rules.ts';
import { calendarDay } from '../quote-dates.ts';
import { buildOrcamentoDocument, type OrcamentoDocument } from './quote-document.ts';

/** `order` has been read with its lines. */
export function documentOfServiceOrder(order: OrdemServico): OrcamentoDocument {
  // The customer's address goes whole into `endereco`, and its other parts stay unset, so their
  // facts are left out of the box. No `codigo` or `unidade` is passed: the page prints no SKU and
  // falls back to `un`. `empresa` is the whole order here too, so the page must read it field by
  // field.
  return buildOrcamentoDocument({
    tipo: 'ordem_servico',
    numero: order.numero,
    cliente: {
      nome: order.cliente_nome,
      telefone: order.cliente_telefone,
      cpfCnpj: order.cliente_cpf_cnpj,
      email: order.cliente_email,
      endereco: order.cliente_endereco,
    },
    empresa: order,
    itens: (order.itens ?? []).map((item) => ({
      tipo: tipoDoItem(item),
      descricao: item.descricao,
      quantidade: Number(item.quantidade),
      preco_unitario_centavos: item.preco_unitario_centavos,
      desconto_centavos: item.desconto_centavos,
    })),
    totais: storedTotals(order),
    prazoEntrega: calendarDay(order.prazo_entrega),
    observacoes: order.observacoes,
    pagamento: paymentText({ nome: order.forma_pagamento_nome, parcelas: order.parcelas, entradaCentavos: 0 }),
    veiculo: { nome: order.veiculo_nome, cor: order.veiculo_cor, placa: order.veiculo_placa },
    aparelhoModelo: order.aparelho_modelo ?? '',
    aparelhoChecklist: parseAparelhoChecklist(order.aparelho_checklist),
    dataCriacao: order.criado_em,
  });
}
