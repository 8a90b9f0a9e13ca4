import { listarEmpresas } from '../data/company/empresa.ts';
import type { Empresa } from '../data/company/empresa-record.ts';
import { buscarConfigImpressao } from '../data/company/impressao.ts';
import type { PrinterConfig, PrinterConfigMap } from '../data/company/impressao-record.ts';
import { getCompanyId } from '../data/session/session.ts';
import { clampCopies } from './copies.ts';
import { comandaReceiptWidthFor, type PrintableWidth, paperWidthOf, receiptWidthFor } from './paper-width.ts';
import { comandaPrinter } from './printer-config.ts';
import { hasSilentPrinting } from './silent-printing.ts';

/** What a receipt needs to know of the shop and of the paper that it is printed on. */
export interface PrintContext extends PrintableWidth {
  company: Partial<Empresa>;
  /** In millimetres, as configured: 210 is A4. */
  paperWidth: string;
  /** The page's width: 48mm, 58mm, 80mm or 110mm. */
  receiptWidthMm: string;
  copies: number;
  modo_conexao?: PrinterConfig['modo_conexao'] | null;
}

/** For the receipts of the counter. */
export async function getCounterPrintContext(ownCompany = receiptCompany()): Promise<PrintContext> {
  const [company, { balcao }] = await Promise.all([ownCompany, readPrinters()]);
  return printContextFor(company, balcao);
}

export async function getDeliveryPrintContext(): Promise<PrintContext> {
  const [company, { delivery, balcao }] = await Promise.all([receiptCompany(), readPrinters()]);
  return printContextFor(company, delivery ?? balcao);
}

/** For a preparation station, which never prints on the counter's paper. */
export async function getStationPrintContext(codigo: string): Promise<PrintContext> {
  const [company, printers] = await Promise.all([receiptCompany(), readPrinters()]);
  return printContextFor(company, printers[codigo]);
}

export async function getComandaPrintContext(tipo = 'comanda'): Promise<PrintContext> {
  const [company, printers] = await Promise.all([receiptCompany(), readPrinters()]);
  const { balcao } = printers;
  const config = tipo === 'comanda' ? { ...balcao, ...comandaPrinter(printers) } : (printers[tipo] ?? balcao);
  return { ...printContextFor(company, config), ...comandaReceiptWidthFor(config?.largura_papel_mm) };
}

export function printContextFor(company: Partial<Empresa>, config: Partial<PrinterConfig> | undefined): PrintContext {
  const { largura_papel_mm, quantidade_vias_cupom, modo_conexao } = config ?? {};
  const paperWidth = String(largura_papel_mm || 80);
  return {
    company,
    paperWidth,
    receiptWidthMm: `${paperWidthOf(paperWidth)}mm`,
    ...receiptWidthFor(paperWidth, hasSilentPrinting() && modo_conexao !== 'rede'),
    copies: clampCopies(quantidade_vias_cupom),
    modo_conexao,
  };
}

/** The company that the user works in; empty before one is chosen. */
export async function receiptCompany(): Promise<Partial<Empresa>> {
  const companyId = getCompanyId();
  return (companyId && (await listarEmpresas()).find(({ id }) => id === companyId)) || {};
}

/** Receipts are laid out without a configuration, too: the dispatcher tells the user what is missing. */
function readPrinters(): Promise<Partial<PrinterConfigMap>> {
  return buscarConfigImpressao().catch(() => ({}));
}
