import type { PrinterConfig, PrinterConfigPatch } from '../../data/company/impressao-record.ts';
import {
  A4_PRINT_DESTINATIONS,
  hasAutoPrintSwitch,
  type PrintDestination,
  takesPaperWidth,
} from './print-destinations.ts';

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

export function isPrinterConfigured({ nome, host, portaDispositivo }: ImpressoraDestino): boolean {
  return [nome, host, portaDispositivo].some((text) => text.trim());
}

/** What identifies the printer in its mode; empty while that is missing. */
export function printerAddress({ modo, nome, host, portaDispositivo }: ImpressoraDestino): string {
  return { sistema: nome, rede: host, porta: portaDispositivo }[modo].trim();
}

/** Takes every destination: without a connection, one that is left out counts as emptied. */
export function toPrinterConfigPatch(printers: readonly DestinationPrinter[]): PrinterConfigPatch {
  return Object.fromEntries(
    printers.flatMap(({ key, form }) =>
      Object.entries(savedFields(key, form)).map(([campo, value]) => [printerConfigKey(key, campo), value]),
    ),
  );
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
    quantidade_vias_cupom: Number(form.vias || 1),
    ...(destino === 'balcao' && { modo_auto_impressao_venda: form.autoVendaModo }),
    ...(hasAutoPrintSwitch(destino) && { auto_imprimir: form.autoImprimir }),
  };
}

function printerConfigKey(destino: string, campo: string): string {
  if (destino !== 'balcao') return `impressora_${destino}_${campo}`;
  return campo === 'nome' ? 'impressora_nome' : campo;
}
