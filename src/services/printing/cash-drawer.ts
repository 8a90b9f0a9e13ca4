import type { DeviceAnswer, PrinterAddress } from '../../ipc/empresa-bridge.ts';
import { sendRawBytesNetwork } from './network-printer.ts';
import { sendRawBytesPort } from './port-printer.ts';
import { POWERSHELL_ARGUMENTS, runProgram } from './run-program.ts';
import { withTemporaryFiles } from './temporary-files.ts';

/** ESC p on connector pin 2: a pulse of 50 ms, then 500 ms of rest. */
const DRAWER_KICK_CMD = [0x1b, 0x70, 0x00, 0x19, 0xfa];

/** The drawer hangs on the counter's receipt printer, which opens it. */
export async function openCashDrawer(printer: PrinterAddress = {}): Promise<DeviceAnswer> {
  const bytes = DRAWER_KICK_CMD;
  if (printer.modoConexao === 'rede') {
    if (!printer.host?.trim()) return { ok: false, error: 'IP da impressora de rede não configurado.' };
    return sendRawBytesNetwork({ bytes, host: printer.host, port: printer.porta });
  }
  if (printer.modoConexao === 'porta') {
    const portName = printer.portaDispositivo;
    if (portName?.trim()) return sendRawBytesPort({ bytes, portName });
    return { ok: false, error: 'Porta do dispositivo não configurada (ex: USB001, COM1).' };
  }
  const printerName = printer.printerName?.trim();
  return printerName
    ? openDrawerWindowsRaw(printerName)
    : { ok: false, error: 'Impressora do sistema não configurada.' };
}

/** Sends the pulse through the print spooler, past the printer's driver. */
export async function openDrawerWindowsRaw(printerName: string, run = runProgram): Promise<DeviceAnswer> {
  try {
    const { error } = await withTemporaryFiles('tv_drawer', { ps1: drawerScript(`TvDrawer${Date.now()}`) }, ({ ps1 }) =>
      run('powershell.exe', [...POWERSHELL_ARGUMENTS, '-File', ps1], {
        timeLimit: 8000,
        environment: { TOLVARIN_PRINTER: printerName },
      }),
    );
    return { ok: error === null, error };
  } catch (error) {
    return { ok: false, error: (error as Error).message };
  }
}

function drawerScript(className: string): string {
  return `$ErrorActionPreference = 'Stop'
Add-Type -TypeDefinition @'
using System;
using System.Runtime.InteropServices;

public static class ${className} {
    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Ansi)]
    public struct Document {
        public string Name;
        public string OutputFile;
        public string DataType;
    }

    [DllImport("winspool.drv", EntryPoint = "OpenPrinterA", CharSet = CharSet.Ansi)]
    static extern bool Open(string name, out IntPtr printer, IntPtr defaults);

    [DllImport("winspool.drv", EntryPoint = "StartDocPrinterA", CharSet = CharSet.Ansi)]
    static extern int StartDocument(IntPtr printer, int level, ref Document document);

    [DllImport("winspool.drv", EntryPoint = "StartPagePrinter")]
    static extern bool StartPage(IntPtr printer);

    [DllImport("winspool.drv", EntryPoint = "WritePrinter")]
    static extern bool Write(IntPtr printer, byte[] bytes, int length, out int written);

    [DllImport("winspool.drv", EntryPoint = "EndPagePrinter")]
    static extern bool EndPage(IntPtr printer);

    [DllImport("winspool.drv", EntryPoint = "EndDocPrinter")]
    static extern bool EndDocument(IntPtr printer);

    [DllImport("winspool.drv", EntryPoint = "ClosePrinter")]
    static extern bool Close(IntPtr printer);

    public static bool SendBytes(string printerName, byte[] bytes) {
        IntPtr printer;
        if (!Open(printerName, out printer, IntPtr.Zero)) return false;
        try {
            Document document = new Document();
            document.Name = "CashDrawer";
            document.DataType = "RAW";
            if (StartDocument(printer, 1, ref document) == 0) return false;
            try {
                if (!StartPage(printer)) return false;
                int written;
                bool accepted = Write(printer, bytes, bytes.Length, out written);
                EndPage(printer);
                return accepted;
            } finally {
                EndDocument(printer);
            }
        } finally {
            Close(printer);
        }
    }
}
'@

if (-not [${className}]::SendBytes($env:TOLVARIN_PRINTER, [byte[]](${DRAWER_KICK_CMD.join(', ')}))) {
    [Console]::Error.WriteLine('A impressora do Windows recusou o comando da gaveta.')
    exit 1
}
`;
}
