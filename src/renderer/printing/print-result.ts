/** How a print or a PDF file ended. In a browser that is before the user has answered the print dialog. */
export interface PrintResult {
  ok: boolean;
  source: 'desktop-silent' | 'desktop-pdf' | 'browser-window' | 'browser-iframe';
  error: string | null;
  printerName: string | null;
  /** The PDF file written. */
  filePath?: string | null;
  /** The user closed the dialog that asks where to save the PDF file. */
  canceled?: boolean;
}

/** What the user reads when a print failed. */
export function describePrintFailure({ source, error, printerName }: PrintResult): string {
  const printer = printerName ? ` na impressora "${printerName}"` : '';
  const failure = {
    'desktop-silent': `Não foi possível concluir a impressão${printer}. Verifique a impressora configurada nesta máquina.`,
    'desktop-pdf': 'Não foi possível salvar o PDF nesta máquina.',
    'browser-window':
      'Não foi possível abrir a janela de impressão no navegador. Se houver bloqueio de pop-ups, permita novas janelas para este sistema.',
    'browser-iframe': 'Não foi possível preparar a impressão neste navegador. Tente novamente.',
  }[source];
  return error ? `${failure} Detalhe: ${error.replace(/\.$/, '')}.` : failure;
}

/** The bare message of what was thrown or answered; null when it says nothing. */
export function normalizeErrorText(error: unknown): string | null {
  const text = error instanceof Error ? error.message : String(error ?? '');
  return (
    text
      .replace(/^error:\s*/i, '')
      .replace(/\s+/g, ' ')
      .trim() || null
  );
}
