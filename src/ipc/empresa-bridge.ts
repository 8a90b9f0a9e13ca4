/** The shop's devices and files: printing, PDF, printers, ports, cash drawer, scale. */
export interface EmpresaBridge {
  imprimirSilencioso(request: PrintRequest): Promise<PrintAnswer>;
  salvarPdfDeHtml(request: { html: string; defaultFileName?: string }): Promise<PdfAnswer>;
  salvarPdfDeBuffer(request: { base64: string; defaultFileName?: string }): Promise<PdfAnswer>;
  /** Opens a PDF with the program that the system associates with it. */
  abrirArquivo(path: string): Promise<DeviceAnswer>;
  listarImpressoras(): Promise<InstalledPrinter[]>;
  listarPortasDispositivo(): Promise<DevicePort[]>;
  abrirGaveta(request: PrinterAddress): Promise<DeviceAnswer>;
  listarPortasSerial(): Promise<{ ok: boolean; ports: SerialPortEntry[]; error?: string }>;
  /** An empty path only disconnects. */
  conectarBalanca(portPath: string | null): Promise<{ ok: boolean; error?: string }>;
  desconectarBalanca(): Promise<{ ok: true }>;
  lerPesoBalanca(): Promise<WeightAnswer>;
  statusBalanca(): Promise<ScaleStatus>;
  limparLogBalanca(): Promise<{ ok: true }>;
}

export const empresaChannels = {
  imprimirSilencioso: 'desktop:print-silent',
  salvarPdfDeHtml: 'desktop:save-pdf-from-html',
  salvarPdfDeBuffer: 'desktop:save-pdf-from-buffer',
  abrirArquivo: 'desktop:open-file',
  listarImpressoras: 'desktop:get-printers',
  listarPortasDispositivo: 'desktop:get-device-ports',
  abrirGaveta: 'desktop:open-cash-drawer',
  listarPortasSerial: 'desktop:listar-portas-serial',
  conectarBalanca: 'desktop:conectar-balanca',
  desconectarBalanca: 'desktop:desconectar-balanca',
  lerPesoBalanca: 'desktop:ler-peso-balanca',
  statusBalanca: 'desktop:status-balanca',
  limparLogBalanca: 'desktop:limpar-log-balanca',
} as const satisfies Record<keyof EmpresaBridge, string>;

/** How a printer is reached; the fields of the other modes stay unread. */
export interface PrinterAddress {
  /** A Windows printer, an ESC/POS printer on the network, or one on a device port. */
  modoConexao?: 'sistema' | 'rede' | 'porta' | null;
  printerName?: string | null;
  host?: string | null;
  porta?: number | string | null;
  /** USB001, COM1 or the path of a shared printer. */
  portaDispositivo?: string | null;
}

export interface PrintRequest extends PrinterAddress {
  /** The complete document. */
  html: string;
  copies?: number;
  larguraPapelMm?: number | null;
  pageSizeMm?: { width: number; height: number } | null;
}

export interface DeviceAnswer {
  ok: boolean;
  error: string | null;
}

export interface PrintAnswer extends DeviceAnswer {
  printerName: string | null;
}

export interface PdfAnswer extends DeviceAnswer {
  canceled: boolean;
  filePath: string | null;
}

export interface InstalledPrinter {
  name: string;
  isDefault: boolean;
}

export interface DevicePort {
  name: string;
  description: string;
}

export interface SerialPortEntry {
  path: string;
  description: string;
}

export interface WeightAnswer {
  ok: boolean;
  /** Kilograms. */
  weight: number | null;
  stable: boolean;
  portName: string | null;
  error?: string;
}

export interface ScaleStatus {
  connected: boolean;
  portName: string | null;
  /** Kilograms. */
  weight: number | null;
  stable: boolean;
  rawLastLine: string;
  /** The last frames received, oldest first. */
  rawLog: ScaleLogEntry[];
  mode: string;
}

export interface ScaleLogEntry {
  /** Local time, HH:mm:ss. */
  ts: string;
  raw: string;
  /** The weight as read, or null when the frame held none. */
  parsed: string | null;
}
