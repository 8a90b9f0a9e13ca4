/*
 * Checks the printed contract by its visible text instead of its markup. Each test lays its own
 * fields over one small rental, normalizes it as a received contract and looks for runs of labels
 * and values in reading order. The first covers a contract with hardly any terms, the second one
 * with all the optional parts.
 */
import { expect, test } from 'vitest';
import { type ContratoRecebido, normalizeContrato } from '../contrato-record.ts';
import { contractPage } from './contract-page.ts';

const shop = { id: '1', nome: 'Cambraia Ltda', nome_fantasia: 'Cambraia', cnpj: '90641827000177', telefone: null };
/**
 * Kept sparse on purpose: no CPF, no terms of payment, and a second item without a quantity. The
 * blanks around the model's name have to be trimmed, and the brackets in name and clause have to
 * come out as text.
 */
const rental = {
  id: '1',
  modelo_nome: ' Locação ',
  numero_contrato: '12',
  cliente: { nome: 'Ana & <b>Bia</b>' },
  data_inicio: '2026-06-08T03:00:00Z',
  valor_subtotal_centavos: 15_000,
  valor_total_centavos: 15_000,
  texto_snapshot: 'Cláusula <1>',
  itens: [{ descricao: 'Terno', quantidade: 2, tamanho: '48', observacoes: 'sem cinto' }, { descricao: 'Colete' }],
};

/** What stands on the sheets, with a bar between its parts. */
function textOf(contrato: Partial<ContratoRecebido>): string {
  const page = contractPage(normalizeContrato({ ...rental, ...contrato } as ContratoRecebido), shop);
  // Style and title go together with their contents, as they don't stand on the sheet; of other
  // tags only the tag itself becomes a bar.
  const sheets = page.replace(/<(style|title)>.*?<\/\1>/gs, '').replace(/<[^>]+>/g, '|');
  // Runs of bars and blanks shrink to one bar, so nesting and indentation don't matter.
  // Non-breaking spaces become plain ones, which lets the expected amounts be typed normally.
  return sheets.replace(/\s*\|[\s|]*/g, '|').replaceAll('\u00a0', ' ');
}

test('a contract names shop, customer and amounts, and prints markup as text', () => {
  const sheet = textOf({});
  expect(sheet).toContain('|Locação|Loja:|Cambraia|CNPJ:|90.641.827/0001-77|Telefone:|-|Nº 12|');
  expect(sheet).toContain('|Nome do cliente:|Ana &amp; &lt;b&gt;Bia&lt;/b&gt;|CPF/CNPJ:|-|');
  expect(sheet).toContain('|Início da locação:|08/06/2026|Término da locação:|-|');
  expect(sheet).toContain('|Valor da locação:|R$ 150,00 (cento e cinquenta reais)|Total final da locação:|');
  expect(sheet).toContain('|Cláusula &lt;1&gt;|Assinatura do Cliente|Assinatura da Loja|');
  expect(sheet).not.toMatch(/Desconto|Caução|Forma de pagamento|OBSERVACOES|Termo de Responsabilidade/);
});

test('terms of payment and the sheet for the pieces stand there when the contract has them', () => {
  const configuracoes_json = {
    forma_pagamento_locacao: 'Boleto',
    forma_pagamento_caucao: 'Pix',
    parcelas: 3,
    tipo_desconto: 'percentual',
    desconto_percentual: 7.5,
    incluir_termo_responsabilidade: true,
  } as const;
  // 1125 is 7.5% of the 15000 subtotal, and 5000 of 15000 gives the 33,33% of the deposit. The
  // item total of 3 is 2 suits plus 1 for the waistcoat that names no quantity.
  const sheets = textOf({ configuracoes_json, valor_desconto_centavos: 1125, valor_caucao_centavos: 5000 });
  for (const part of [
    '|Forma de pagamento da locação:|Boleto em 3x|Forma de pagamento da caução:|Pix à vista|',
    '|Desconto:|R$ 11,25 (onze reais e vinte e cinco centavos) - 7,5%|',
    '|Caução (33,33%):|R$ 50,00 (cinquenta reais)|Condição de pagamento da locação:|Parcelado em 3x|',
    '|Total de itens:|3|Data do contrato:|08/06/2026|',
    '|Terno|2|48|Tam.: 48 • sem cinto|Colete|1|-|-|',
  ]) {
    expect(sheets).toContain(part);
  }
  // The setting alone isn't enough: without items there is no second sheet.
  expect(textOf({ configuracoes_json, itens: [] })).not.toContain('Termo de Responsabilidade');
});
