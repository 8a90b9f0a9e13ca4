import { leadingNumber } from '../../data/numbers.ts';
import { writtenBarcode } from '../../products/barcode-rules.ts';
import { type ItemNotaLido, type NotaEntradaXml, roundQuantity } from './nota-entrada-record.ts';

export function parseNotaEntradaItems(xml: string): ItemNotaLido[] {
  const nota = parseXml(xml);
  if (!nota) throw new Error('Erro ao processar XML. Verifique se o arquivo está válido.');
  return Array.from(nota.getElementsByTagName('det'), (det) => lineOf(first(det, 'prod'))).filter(
    ({ descricao }) => descricao,
  );
}

export function parseNotaEntradaHeader(xml: string): NotaEntradaXml | null {
  const nota = parseXml(xml);
  if (!nota) return null;
  const ide = first(nota, 'ide');
  const emit = first(nota, 'emit');
  // Layouts before 3.10 have a plain day.
  const issued = textOf(ide, 'dhEmi') || textOf(ide, 'dEmi');
  return {
    numero: textOf(ide, 'nNF'),
    dataEmissao: /^\d{4}-\d{2}-\d{2}/.exec(issued)?.[0] ?? '',
    fornecedor: textOf(emit, 'xFant') || textOf(emit, 'xNome'),
  };
}

/** Some systems put a blank line before the declaration, which browsers take for an error. */
function parseXml(xml: string): Document | null {
  const parsed = new DOMParser().parseFromString(xml.trim(), 'application/xml');
  return first(parsed, 'parsererror') ? null : parsed;
}

function lineOf(prod: Element | undefined): ItemNotaLido {
  return {
    codigo: textOf(prod, 'cProd'),
    descricao: textOf(prod, 'xProd'),
    quantidade: roundQuantity(leadingNumber(textOf(prod, 'qCom')) ?? 0),
    unidade: textOf(prod, 'uCom') || 'UN',
    valorUnitario: leadingNumber(textOf(prod, 'vUnCom')) ?? 0,
    tributavel: {
      unidade: textOf(prod, 'uTrib'),
      quantidade: roundQuantity(leadingNumber(textOf(prod, 'qTrib')) ?? 0),
      ean: writtenBarcode(textOf(prod, 'cEANTrib')),
    },
    ncm: textOf(prod, 'NCM'),
    ean: writtenBarcode(textOf(prod, 'cEAN')),
    selecionado: true,
  };
}

function textOf(parent: Element | undefined, tag: string): string {
  return first(parent, tag)?.textContent?.trim() ?? '';
}

function first(parent: Document | Element | undefined, tag: string): Element | undefined {
  return parent?.getElementsByTagName(tag)[0];
}
