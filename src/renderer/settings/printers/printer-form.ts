import {
  A4_PRINT_DESTINATIONS,
  type PrinterConfig,
  type PrinterConfigMap,
  type PrinterConfigPatch,
  printerPatchKey,
  printerPatchOf,
} from '../../data/company/impressao-record.ts';
import { hasAutoPrintSwitch, type PrintDestination, takesCopies, takesPaperWidth } from './print-destinations.ts';

/** The printer of one destination, as it is typed. */
export interface ImpressoraDestino {
  /** In mode "sistema" the name that Windows gives it; else any. */
  nome: string;
  modo: PrinterConfig['modo_conexao'];
  host: string;
  porta: string;
  portaDispositivo: string;
  largura: string;
  vias: string;
  autoImprimir: boolean;
  autoVendaModo: PrinterConfig['modo_auto_impressao_venda'];
}

export interface DestinationPrinter extends PrintDestination {
  form: ImpressoraDestino;
  /** A network printer, which serves every station without one of its own. */
  isShared: boolean;
}

export const DEFAULT_PRINTER_FORM: ImpressoraDestino = {
  nome: '',
  modo: 'sistema',
  host: '',
  porta: '9100',
  portaDispositivo: '',
  largura: '80',
  vias: '1',
  autoImprimir: false,
  autoVendaModo: 'manual',
};

export function printerFormFromConfig(config: Partial<PrinterConfig> | undefined, destino: string): ImpressoraDestino {
  const { modo_conexao: modo, modo_auto_impressao_venda: autoVendaModo } = config ?? {};
  return {
    nome: config?.impressora_nome ?? '',
    modo: modo === 'rede' || modo === 'porta' ? modo : 'sistema',
    host: config?.host ?? '',
    porta: String(config?.porta || 9100),
    portaDispositivo: config?.porta_dispositivo ?? '',
    largura: String(config?.largura_papel_mm ?? (takesPaperWidth(destino) ? 80 : 210)),
    vias: String(config?.quantidade_vias_cupom ?? 1),
    autoImprimir: config?.auto_imprimir === true,
    autoVendaModo: autoVendaModo === 'nao_fiscal' || autoVendaModo === 'fiscal' ? autoVendaModo : 'manual',
  };
}

/** What a removed printer is saved as: a shared one gives way only to another shared one. */
export function removedPrinter(isShared: boolean): ImpressoraDestino {
  return { ...DEFAULT_PRINTER_FORM, modo: isShared ? 'rede' : 'sistema' };
}

export function isPrinterConfigured({ nome, host, portaDispositivo }: ImpressoraDestino): boolean {
  return [nome, host, portaDispositivo].some((text) => text.trim());
}

/** What identifies the printer in its mode; empty while that is missing. */
export function printerAddress({ modo, nome, host, portaDispositivo }: ImpressoraDestino): string {
  return { sistema: nome, rede: host, porta: portaDispositivo }[modo].trim();
}

/** The stored printers with one of them changed. */
export function withPrinter(stored: PrinterConfigMap, destino: string, form: ImpressoraDestino): PrinterConfigPatch {
  const fields = Object.entries(savedFields(destino, form)).map(([campo, value]) => [
    printerPatchKey(destino, campo),
    value,
  ]);
  return { ...printerPatchOf(stored), ...Object.fromEntries(fields) };
}

function savedFields(destino: string, form: ImpressoraDestino): PrinterConfigPatch {
  return {
    nome: form.nome,
    modo_conexao: form.modo,
    host: form.host,
    porta: Number(form.porta || 9100),
    porta_dispositivo: form.portaDispositivo || null,
    ...(takesPaperWidth(destino) && { largura_papel_mm: Number(form.largura || 80) }),
    ...(A4_PRINT_DESTINATIONS.includes(destino) && { largura_papel_mm: 210 }),
    quantidade_vias_cupom: takesCopies(destino) ? Number(form.vias || 1) : 1,
    ...(destino === 'balcao' && { modo_auto_impressao_venda: form.autoVendaModo }),
    ...(hasAutoPrintSwitch(destino) && { auto_imprimir: form.autoImprimir }),
  };
}
