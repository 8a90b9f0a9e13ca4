/*
 * Checks what the printer settings save, show in a row and offer as choices, with one network
 * printer shared by all destinations.
 */
import { expect, test } from 'vitest';
import type { PrinterConfigMap } from '../../data/company/impressao-record.ts';
import { buildPrintDestinations } from './print-destinations.ts';
import { printerChoices } from './printer-devices.ts';
import { DEFAULT_PRINTER_FORM, type ImpressoraDestino, withPrinter } from './printer-form.ts';
import { printerSummary, printerTargetText } from './printer-texts.ts';

/**
 * The empty porta makes the tests go through the fallback to 9100.
 */
const form: ImpressoraDestino = { ...DEFAULT_PRINTER_FORM, modo: 'rede', host: '10.0.0.9', porta: '', vias: '2' };
const printers = buildPrintDestinations([{ codigo: 'bar', nome: 'Bar' }]).map((destination) => ({
  ...destination,
  form,
  isShared: true,
}));

test('each destination is saved with the fields that it has a say in', () => {
  const none = { meta: { device_id: '', escopo: 'global' } } as PrinterConfigMap;
  const patches = printers.map(({ key }) => withPrinter(none, key, form));
  const patch = Object.assign({}, ...patches);
  // Six fields are saved for every destination: name, mode, host, port, device port and copies.
  // Paper width makes seven, and the sale mode of balcao or the print switch of bar and delivery
  // makes eight. Only etiqueta stays at six.
  expect(patches.map((fields) => Object.keys(fields).length)).toEqual([8, 7, 8, 8, 6, 7, 7, 7]);
  expect(patch).toMatchObject({
    impressora_nome: '',
    porta: 9100,
    porta_dispositivo: null,
    quantidade_vias_cupom: 2,
    modo_auto_impressao_venda: 'manual',
    impressora_bar_largura_papel_mm: 80,
    impressora_bar_auto_imprimir: false,
    impressora_contrato_largura_papel_mm: 210,
  });
});

test('a row tells where and how its destination prints', () => {
  expect(printerTargetText(form)).toBe('10.0.0.9:9100');
  expect(Object.fromEntries(printers.map((printer) => [printer.key, printerSummary(printer)]))).toMatchObject({
    bar: '80mm - 2 vias - Manual',
    comanda: '80mm - 2 vias',
    etiqueta: 'Modelo da etiqueta',
    contrato: 'A4 - 2 vias',
  });
});

test.each([
  ['sistema', ['Recibos', 'Antiga', 'Laser']],
  ['rede', ['Recibos', 'Laser']],
] as const)("the choices begin with the default printer, with a counter's in mode %s", (modo, choices) => {
  const installed = ['Laser', 'Recibos'].map((name) => ({ name, isDefault: name === 'Recibos' }));
  // The name is trimmed and put right after the default printer. In mode "rede" it is left out, as
  // it then names no printer of Windows.
  expect(printerChoices(installed, { ...form, modo, nome: ' Antiga ' })).toEqual(choices);
});
