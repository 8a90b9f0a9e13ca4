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
