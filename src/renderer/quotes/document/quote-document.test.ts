/*
 * Checks the printed sheet from end to end: stored records go through the two mapping functions,
 * and the resulting HTML is reduced to its visible text. The records hold internal notes, a device
 * password and markup in a name, to show what is kept off the sheet and what is escaped.
 */
import { expect, test } from 'vitest';
import type { Orcamento } from '../orcamento-record.ts';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { documentOfQuote } from './document-of-quote.ts';
import { documentOfServiceOrder } from './document-of-service-order.ts';

/**
 * 3 × 1000 less 300 makes 2700; the discount per unit is 100.
 */
const line = {
  id: '1',
  descricao: 'Pastilha de freio',
  quantidade: 3,
  preco_unitario_centavos: 1000,
  desconto_centavos: 300,
  total_centavos: 2700,
};
const device = {
  aparelho_modelo: 'Telefone Aurora',
  aparelho_senha: 'zebra-9731',
  aparelho_checklist: JSON.stringify([{ item: 'Tela', estado: 'Trincada' }]),
};
/**
 * The lines come to 3000 + 1000 + 3700 = 7700. The discounts of 570 are 300 on the first line and
 * 270 on the whole quote, which leaves 7130. The copied lines keep a `total_centavos` of 2700, so
 * the expected 10,00 and 37,00 show that the sheet works out its own line totals.
 */
const quote = {
  ...device,
  numero: '57',
  cliente_nome: '<b>Caio</b>',
  empresa_nome: 'Oficina Biela de Ouro',
  validade: '2026-12-31T00:00:00.000Z',
  criado_em: '2026-12-20 10:00:00',
  observacoes: 'Garantia de 90 dias.',
  observacoes_internas: 'Cliente reclama de tudo.',
  forma_pagamento_nome: 'Financiamento',
  parcelas: 12,
  valor_entrada_centavos: 50_000,
  veiculo_km: 0,
  total_descontos_centavos: 570,
  desconto_geral_centavos: 270,
  valor_total_centavos: 7130,
  itens: [
    { ...line, tipo: 'produto', codigo_interno: '4003' },
    { ...line, tipo: 'adicional', descricao: 'Deslocamento', quantidade: 1, desconto_centavos: 0 },
    {
      ...line,
      tipo: 'servico',
      descricao: 'Mão de obra',
      quantidade: 0.5,
      preco_unitario_centavos: 7400,
      desconto_centavos: 0,
    },
  ],
} as unknown as Orcamento;

/** What stands on the sheet, with a bar between its parts. */
function textOf({ html }: { html: string }): string {
  // Styles and title go with their content, and each other tag becomes a bar. Runs of bars and
  // blanks then shrink to one, so `<td>1</td> <td>un</td>` reads `|1|un|`. An escaped name has no
  // real tags and survives.
  const sheet = html.replace(/<(style|title)>.*?<\/\1>/gs, '').replace(/<[^>]+>/g, '|');
  return sheet.replace(/\s*\|[\s|]*/g, '|').replaceAll('\u00a0', ' ');
}

test('a quote’s sheet charges every line, and tells nothing that is not for the customer', () => {
  const sheet = textOf(documentOfQuote(quote, { showsSku: true }));
  for (const part of [
    '|OF|Oficina Biela de Ouro|',
    '|Nome:|&lt;b&gt;Caio&lt;/b&gt;|',
    '|Veículo:|0 km|',
    '|Checklist de entrada:|Tela: Trincada|',
    '|1|Pastilha de freio|SKU: 4003|un|3|10,00|1,00|27,00|Serviços|',
    '|1|Deslocamento|un|1|10,00|-|10,00|2|Mão de obra|un|0.5|74,00|-|37,00|',
    '|Descontos:|- R$ 3,00|Desconto geral (3.6%):|- R$ 2,70|TOTAL:|R$ 71,30|',
    '|Forma de Pagamento:|Financiamento (12x) - Entrada: R$ 500,00|',
    '|Orçamento gerado em 20/12/2026, 10:00 • Este orçamento tem validade até 31/12/2026|',
  ]) {
    expect(sheet).toContain(part);
  }
  // Words from the device's password and from the internal notes.
  expect(sheet).not.toMatch(/zebra|reclama/);
  expect(textOf(documentOfQuote(quote, { showsSku: false }))).not.toContain('SKU');
});

test('a service order’s sheet names its deadline, and is whole without a customer or a company', () => {
  const order = {
    ...device,
    numero: '12',
    prazo_entrega: '2026-12-28',
    criado_em: '2026-12-20 10:00:00',
    diagnostico: 'Placa oxidada',
    observacoes_internas: 'Peça usada.',
    valor_total_centavos: 2700,
    itens: [{ ...line, tipo: 'servico' }],
  } as unknown as OrdemServico;
  const sheet = textOf(documentOfServiceOrder(order));
  // The `s` flag lets `.*` run across line breaks in the sheet.
  expect(sheet).toMatch(/\|TV\|Sua Empresa\|.*\|Nº 12\|.*\|Nome:\|Não informado\|.*\|Cliente - _{27}\|/s);
  expect(sheet).toContain('|Ordem de Serviço gerado em 20/12/2026, 10:00 • Prazo de entrega: 28/12/2026|');
  // The only line is a service, so the products table must be absent; the other words come from
  // the password, the diagnosis and the internal notes.
  expect(sheet).not.toMatch(/Produtos|zebra|oxidada|usada/);
});
