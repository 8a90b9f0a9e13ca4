import { expect, test } from 'vitest';
import type { PrinterConfig, PrinterConfigMap } from '../data/company/impressao-record.ts';
import { pickPrinterConfig, printerConfigForDestination } from './printer-config.ts';

const printer = (changes: Partial<PrinterConfig>) => ({ modo_conexao: 'sistema', ...changes }) as PrinterConfig;
const balcao = printer({ impressora_nome: 'Balcão', largura_papel_mm: 58, quantidade_vias_cupom: 2 });
const unnamed = printer({ impressora_nome: ' ', host: '10.0.0.9', largura_papel_mm: 80, quantidade_vias_cupom: 1 });
const network = printer({ modo_conexao: 'rede', impressora_nome: '', host: '10.0.0.9', largura_papel_mm: 80 });
const narrow = { ...network, largura_papel_mm: null } as unknown as PrinterConfig;

test.each<[string, Partial<PrinterConfigMap> | null, string | undefined, object | null]>([
  ['nothing can be read', null, undefined, null],
  ['no destination is named', { balcao }, undefined, balcao],
  ['only the counter has a printer', { balcao }, 'comanda', balcao],
  ['the comandas were never given a printer', { balcao, comanda: unnamed }, 'comanda', balcao],
  ['the comandas have their own', { balcao, comanda: network }, 'comanda', { ...network, quantidade_vias_cupom: 2 }],
  [
    'the paper of the comandas is unknown',
    { balcao, comanda: narrow },
    'comanda',
    { host: '10.0.0.9', largura_papel_mm: 58 },
  ],
  ['nobody has one', { delivery: network }, 'comanda', null],
  ['a delivery has none', { balcao }, 'delivery', null],
])('the printer of a document when %s', (_when, printers, tipo, expected) => {
  const picked = pickPrinterConfig(printers, tipo);
  if (expected) expect(picked).toMatchObject(expected);
  else expect(picked).toBeNull();
});

test('what prints by itself goes to its station, else to the counter', () => {
  const printers = { balcao, cozinha: network };
  expect([' Cozinha ', '', 'bar'].map((name) => printerConfigForDestination(printers, name))).toEqual([
    network,
    balcao,
    balcao,
  ]);
  expect(printerConfigForDestination({}, 'bar')).toBeNull();
});
