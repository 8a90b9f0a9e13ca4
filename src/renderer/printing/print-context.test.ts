/*
 * Feeds one set of printer settings to the context functions and compares each result as a single
 * line of text, made by `layout`. The same settings are read with and without the desktop bridge,
 * since that decides which widths apply.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { receiptWidthFor } from './paper-width.ts';
import {
  getComandaPrintContext,
  getCounterPrintContext,
  getDeliveryPrintContext,
  getStationPrintContext,
  type PrintContext,
} from './print-context.ts';

afterEach(() => vi.unstubAllGlobals());

const system = { modo_conexao: 'sistema', impressora_nome: 'Térmica' };
/**
 * Odd values on purpose: 25 copies are over the limit of 20, '3' is a text, 'abc' is no number,
 * and 210 is no roll. There is no `delivery` and no `copa`.
 */
const printers = {
  balcao: { ...system, largura_papel_mm: 58, quantidade_vias_cupom: 25 },
  comanda: { modo_conexao: 'sistema', impressora_nome: '', largura_papel_mm: 80, quantidade_vias_cupom: 1 },
  cozinha: { modo_conexao: 'rede', host: '10.0.0.9', largura_papel_mm: 58, quantidade_vias_cupom: '3' },
  bar: { ...system, largura_papel_mm: 48, quantidade_vias_cupom: 'abc' },
  documentos: { ...system, largura_papel_mm: 210, quantidade_vias_cupom: 0 },
};

test('each document is laid out for its own paper in the desktop edition', async () => {
  answerCalls(printers);
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: vi.fn() });
  expect(layout(await getCounterPrintContext())).toBe('58 58mm 54mm 2.5mm x20 sistema');
  // Without a printer of its own, delivery takes the counter's.
  expect(layout(await getDeliveryPrintContext())).toBe('58 58mm 54mm 2.5mm x20 sistema');
  // A network printer gets the browser's widths, 58 and 0, even in the desktop edition.
  expect(layout(await getStationPrintContext('cozinha'))).toBe('58 58mm 58mm 0mm x3 rede');
  expect(layout(await getStationPrintContext('bar'))).toBe('48 48mm 44mm 2mm x1 sistema');
  // An unknown station falls back to 80mm and one copy, not to the counter's 58mm.
  expect(layout(await getStationPrintContext('copa'))).toBe('80 80mm 72mm 3.5mm x1 undefined');
  // The comanda entry names no printer, so the counter's paper and copies show through.
  expect(layout(await getComandaPrintContext())).toBe('58 58mm 54mm 0.8mm x20 sistema');
  // 210 stays as `paperWidth`, while the page is laid out as an 80mm roll.
  expect(layout(await getComandaPrintContext('documentos'))).toBe('210 80mm 72mm 2mm x1 sistema');
});

test('a browser prints on the whole paper, and the printers may be unreadable', async () => {
  answerCalls(printers);
  expect(layout(await getCounterPrintContext())).toBe('58 58mm 58mm 0mm x20 sistema');
  answerCalls(new Error('sem conexão'));
  expect(layout(await getComandaPrintContext())).toBe('80 80mm 72mm 2mm x1 undefined');
});

test('the width of a receipt follows its paper and its road', () => {
  // 76 is no roll and counts as 80; '110 ' is trimmed before it is compared.
  const widths = [receiptWidthFor(), receiptWidthFor(76, false), receiptWidthFor('110 ', 'network')];
  expect(widths.map(({ printableWidthMm, rightPaddingMm }) => `${printableWidthMm} ${rightPaddingMm}`)).toEqual([
    '80mm 0mm',
    '80mm 0mm',
    '108mm 1mm',
  ]);
});

function layout(context: PrintContext): string {
  const { paperWidth, receiptWidthMm, printableWidthMm, rightPaddingMm, copies, modo_conexao } = context;
  return `${paperWidth} ${receiptWidthMm} ${printableWidthMm} ${rightPaddingMm} x${copies} ${modo_conexao}`;
}
