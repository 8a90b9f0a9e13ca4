import { buscarConfigImpressao } from '../data/company/impressao.ts';
import type { PrinterConfig, PrinterConfigMap } from '../data/company/impressao-record.ts';

export interface ResolvedPrinter {
  /** The name that Windows gives it; empty when none is configured. */
  printerName: string;
  configItem: PrinterConfig | null;
  /** The caller named the printer, so the configuration doesn't count. */
  explicit: boolean;
}

/** The printer for a document: the one named, else that of the document's destination at this station. */
export async function resolvePrinterForDocument(
  printerName?: string | null,
  tipo = 'balcao',
): Promise<ResolvedPrinter> {
  const named = printerName?.trim();
  if (named) return { printerName: named, configItem: null, explicit: true };

  const configItem = pickPrinterConfig(await buscarConfigImpressao().catch(() => null), tipo);
  return { printerName: configItem?.impressora_nome?.trim() ?? '', configItem, explicit: false };
}

/** Comandas print at the counter until they have a printer of their own; other destinations have theirs or none. */
export function pickPrinterConfig(
  printers: Partial<PrinterConfigMap> | null | undefined,
  tipo = 'balcao',
): PrinterConfig | null {
  if (!printers) return null;
  if (tipo !== 'comanda') return printers[tipo] ?? null;

  const { balcao } = printers;
  const comanda = comandaPrinter(printers);
  if (!balcao || !comanda) return comanda ?? balcao ?? null;
  return {
    ...balcao,
    ...comanda,
    largura_papel_mm: comanda.largura_papel_mm ?? balcao.largura_papel_mm,
    quantidade_vias_cupom: comanda.quantidade_vias_cupom ?? balcao.quantidade_vias_cupom,
  };
}

/** For printing that nobody asked for: destinations without an entry print at the counter. */
export function printerConfigForDestination(
  printers: Partial<PrinterConfigMap>,
  destination: string,
): PrinterConfig | null {
  return printers[destination.trim().toLowerCase() || 'balcao'] ?? printers.balcao ?? null;
}

/** The comandas' own printer. The server has an entry for them also when none was ever chosen. */
export function comandaPrinter({ comanda }: Partial<PrinterConfigMap>): PrinterConfig | undefined {
  return comanda && namesPrinter(comanda) ? comanda : undefined;
}

/** True when the configuration tells where to print. */
export function namesPrinter({ modo_conexao, host, porta_dispositivo, impressora_nome }: PrinterConfig): boolean {
  const address = { rede: host, porta: porta_dispositivo, sistema: impressora_nome }[modo_conexao] ?? impressora_nome;
  return Boolean(address?.trim());
}
