import { BrowserWindow } from 'electron';
import type { HiddenPage, PagePrintJob } from './desktop-shell.ts';

export async function openElectronHiddenPage(): Promise<HiddenPage> {
  const window = new BrowserWindow({
    show: false,
    paintWhenInitiallyHidden: true,
    backgroundColor: '#ffffff',
    webPreferences: { contextIsolation: true, nodeIntegration: false, sandbox: true, backgroundThrottling: false },
  });
  const contents = window.webContents;
  contents.setWindowOpenHandler(() => ({ action: 'deny' }));
  await window.loadURL('about:blank');

  const run: HiddenPage['run'] = (inPage, argument) =>
    contents.executeJavaScript(`(${inPage})(${JSON.stringify(argument)})`);

  return {
    write: (html) => run(replaceDocument, html),
    run,
    print: (job) => print(window, job),
    toPdf: () => contents.printToPDF({ printBackground: true, preferCSSPageSize: true }),
    close: async () => window.destroy(),
  };
}

function replaceDocument(html: string): void {
  document.open();
  document.write(html);
  document.close();
}

function print(window: BrowserWindow, { printerName, copies, pageSize }: PagePrintJob) {
  return new Promise<{ ok: boolean; error: string | null }>((resolve) => {
    window.webContents.print(
      {
        silent: true,
        printBackground: true,
        deviceName: printerName,
        copies,
        margins: { marginType: 'none' },
        ...(pageSize && { pageSize, landscape: false }),
      },
      (ok, failure) => resolve({ ok, error: ok ? null : failure }),
    );
  });
}
