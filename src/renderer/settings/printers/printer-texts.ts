/*
 * Puts a destination's print form into short texts: the address it prints to, and a summary of
 * paper, copies and automation. The summary asks the rules in print-destinations which parts apply
 * to the destination.
 */
import { A4_PRINT_DESTINATIONS } from '../../data/company/impressao-record.ts';
import { hasAutoPrintSwitch, takesCopies, takesPaperWidth } from './print-destinations.ts';
import { type DestinationPrinter, type ImpressoraDestino, printerAddress } from './printer-form.ts';

export function printerTargetText(form: ImpressoraDestino): string {
  const address = printerAddress(form) || '-';
  // A network form with a blank port gets 9100, so without an address it reads "-:9100".
  return form.modo === 'rede' ? `${address}:${form.porta || '9100'}` : address;
}

/** 80mm - 2 vias - Auto nao fiscal */
export function printerSummary({ key, form }: DestinationPrinter): string {
  // This is false where copies don't apply, and the filter below drops it. One copy gives "1 via",
  // two give "2 vias".
  const copies = takesCopies(key) && `${form.vias} ${Number(form.vias) > 1 ? 'vias' : 'via'}`;
  return [paperWidthText(key, form.largura), copies, automationText(key, form)].filter(Boolean).join(' - ');
}

function paperWidthText(destino: string, largura: string): string {
  if (takesPaperWidth(destino)) return `${largura}mm`;
  return A4_PRINT_DESTINATIONS.includes(destino) ? 'A4' : 'Modelo da etiqueta';
}

function automationText(destino: string, { autoVendaModo, autoImprimir }: ImpressoraDestino): string {
  if (hasAutoPrintSwitch(destino)) return autoImprimir ? 'Auto' : 'Manual';
  // The empty text is dropped by the filter in printerSummary, so no dangling dash remains.
  return destino === 'balcao' ? saleAutomationTexts[autoVendaModo] : '';
}

const saleAutomationTexts = { manual: 'Manual', nao_fiscal: 'Auto nao fiscal', fiscal: 'Auto NFC-e' };
