/*
 * Maps a stored quote onto the data of the printed sheet and has the document built from it.
 * Dates, payment, totals and the device checklist pass through shared helpers on the way, so that
 * a quote and a service order print them alike.
 */
import { parseAparelhoChecklist } from '../aparelho-record.ts';
import { type Orcamento, tipoDoItem } from '../orcamento-record.ts';
import { paymentText } from '../pricing/payment-text.ts';
import { storedTotals } from '../pricing/quote-pricing-rules.ts';
import { calendarDay } from '../quote-dates.ts';
import { buildOrcamentoDocument, type OrcamentoDocument } from './quote-document.ts';

/** `quote` has been read with its lines. */
export function documentOfQuote(quote: Orcamento, { showsSku }: { showsSku: boolean }): OrcamentoDocument {
  // Fields are copied by name, so a new one reaches the sheet only once it is added here.
  // `empresa` is the exception: it carries the whole record along, internal notes included, and
  // the page must go on picking single `empresa_` fields from it. Quantities are made numbers
  // because the page divides by them. Without `showsSku` the code is null, and the page prints no
  // SKU line.
  return buildOrcamentoDocument({
    tipo: 'orcamento',
    numero: quote.numero,
    cliente: {
      nome: quote.cliente_nome || 'Cliente não informado',
      telefone: quote.cliente_telefone,
      cpfCnpj: quote.cliente_cpf_cnpj || quote.cliente_cpf,
      email: quote.cliente_email,
      endereco: quote.cliente_endereco,
      numero: quote.cliente_numero_endereco,
      complemento: quote.cliente_complemento_endereco,
      bairro: quote.cliente_bairro,
      cidade: quote.cliente_cidade,
      estado: quote.cliente_estado,
      cep: quote.cliente_cep,
    },
    empresa: quote,
    itens: (quote.itens ?? []).map((item) => ({
      tipo: tipoDoItem(item),
      descricao: item.descricao,
      quantidade: Number(item.quantidade),
      preco_unitario_centavos: item.preco_unitario_centavos,
      desconto_centavos: item.desconto_centavos,
      unidade: item.unidade_medida_codigo,
      codigo: showsSku ? item.codigo_interno : null,
    })),
    totais: storedTotals(quote),
    validade: calendarDay(quote.validade),
    observacoes: quote.observacoes,
    pagamento: paymentText(
      {
        nome: quote.forma_pagamento_nome,
        parcelas: quote.parcelas,
        entradaCentavos: quote.valor_entrada_centavos,
      },
      '-',
    ),
    observacoesPagamento: quote.observacoes_pagamento,
    veiculo: {
      nome: quote.veiculo_nome,
      cor: quote.veiculo_cor,
      placa: quote.veiculo_placa,
      km: quote.veiculo_km,
      ano: quote.veiculo_ano,
    },
    aparelhoModelo: quote.aparelho_modelo ?? '',
    aparelhoChecklist: parseAparelhoChecklist(quote.aparelho_checklist),
    dataCriacao: quote.criado_em,
  });
}
