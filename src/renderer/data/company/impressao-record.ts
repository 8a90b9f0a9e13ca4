/** The printer of one print destination. */
export interface PrinterConfig {
  id: string | null;
  empresa_id: string;
  /** The station that uses it; empty for a network printer, which all stations share. */
  device_id: string;
  tipo: string;
  /** In mode "sistema": the name that Windows gives it. */
  impressora_nome: string;
  modo_conexao: 'sistema' | 'rede' | 'porta';
  host: string | null;
  porta: number | null;
  /** In mode "porta": a USB printer port or a COM port. */
  porta_dispositivo: string | null;
  /** 210 is A4. */
  largura_papel_mm: number;
  quantidade_vias_cupom: number;
  /** Counter only: what prints by itself after a sale. */
  modo_auto_impressao_venda: 'manual' | 'nao_fiscal' | 'fiscal';
  /** All destinations but the counter. */
  auto_imprimir: boolean;
  criado_em?: string | null;
  atualizado_em?: string | null;
}

/**
 * The printers as one station sees them, by destination: balcao, comanda, the code of each preparation station, etiqueta,
 * delivery, contrato, orcamento, documentos.
 */
export type PrinterConfigMap = { [destination: string]: PrinterConfig } & {
  meta: { device_id: string; escopo: 'estacao' | 'global' };
};

/**
 * What the settings save, flat: the counter's fields by their own names, those of another destination as in
 * impressora_cozinha_host.
 */
export type PrinterConfigPatch = Record<string, string | number | boolean | null | undefined>;

/** They print on sheets. */
export const A4_PRINT_DESTINATIONS: readonly string[] = ['contrato', 'orcamento', 'documentos'];

/** An entry without an address is none, whatever else it says: the shared printer of its destination serves. */
export function isPrinterSet(printer: {
  impressora_nome?: unknown;
  host?: unknown;
  porta_dispositivo?: unknown;
}): boolean {
  return [printer.impressora_nome, printer.host, printer.porta_dispositivo].some((text) => String(text ?? '').trim());
}

export function printerPatchKey(destino: string, campo: string): string {
  if (destino !== 'balcao') return `impressora_${destino}_${campo}`;
  return campo === 'nome' ? 'impressora_nome' : campo;
}

export const PRINTER_PATCH_FIELDS = [
  'nome',
  'modo_conexao',
  'host',
  'porta',
  'porta_dispositivo',
  'largura_papel_mm',
  'quantidade_vias_cupom',
  'modo_auto_impressao_venda',
  'auto_imprimir',
] as const;

/** All printers of a station as they are saved. The route empties what is left out, so every patch begins with them. */
export function printerPatchOf({ meta: _, ...printers }: PrinterConfigMap): PrinterConfigPatch {
  const set = Object.entries(printers as Record<string, PrinterConfig>).filter(([, printer]) => isPrinterSet(printer));
  return Object.fromEntries(
    set.flatMap(([destino, printer]) =>
      PRINTER_PATCH_FIELDS.filter((campo) => campo !== unusedField(destino)).map((campo) => [
        printerPatchKey(destino, campo),
        printer[campo === 'nome' ? 'impressora_nome' : campo],
      ]),
    ),
  );
}

const unusedField = (destino: string) => (destino === 'balcao' ? 'auto_imprimir' : 'modo_auto_impressao_venda');
