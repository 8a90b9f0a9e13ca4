import type { DeviceAnswer } from '../../ipc/empresa-bridge.ts';
import { POWERSHELL_ARGUMENTS, runProgram } from './run-program.ts';
import { withTemporaryFiles } from './temporary-files.ts';
import { USB_PRINTER_PATHS } from './usb-printer-paths.ts';

/** Writes the file named by its argument to the first USB printer that accepts it. */
export const PS_USB_PRINT_WRITER = `$ErrorActionPreference = 'Stop'
Add-Type -TypeDefinition @'
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

public static class TvUsbPrint {${USB_PRINTER_PATHS}
    [DllImport("kernel32.dll", EntryPoint = "CreateFileW", CharSet = CharSet.Unicode)]
    static extern IntPtr Open(string path, uint access, int sharing, IntPtr security, int existence, int flags, IntPtr template);

    [DllImport("kernel32.dll", EntryPoint = "WriteFile")]
    static extern bool WriteBytes(IntPtr file, byte[] data, int length, out int written, IntPtr overlapped);

    [DllImport("kernel32.dll", EntryPoint = "CloseHandle")]
    static extern bool Close(IntPtr file);

    public static bool Write(string path, byte[] data) {
        const uint write = 0x40000000;
        const int shareReading = 1;
        const int existingOnly = 3;
        IntPtr file = Open(path, write, shareReading, IntPtr.Zero, existingOnly, 0, IntPtr.Zero);
        if (file == new IntPtr(-1)) return false;
        int written;
        bool accepted = WriteBytes(file, data, data.Length, out written, IntPtr.Zero);
        Close(file);
        return accepted;
    }
}
'@

$paths = @([TvUsbPrint]::GetPaths())
if ($paths.Count -eq 0) {
    'NENHUM_DISPOSITIVO'
    exit 1
}
$data = [IO.File]::ReadAllBytes($args[0])
foreach ($path in $paths) {
    if ([TvUsbPrint]::Write($path, $data)) {
        'OK'
        exit 0
    }
}
'FALHA'
exit 1
`;

export async function sendBytesToUsbPrintClass(bytes: Uint8Array, run = runProgram): Promise<DeviceAnswer> {
  try {
    const files = { bin: bytes, ps1: PS_USB_PRINT_WRITER };
    const { output, error } = await withTemporaryFiles('tv_usbprint', files, ({ bin, ps1 }) =>
      run('powershell.exe', [...POWERSHELL_ARGUMENTS, '-File', ps1, bin], { timeLimit: 10_000 }),
    );
    if (output === 'NENHUM_DISPOSITIVO') return { ok: false, error: 'Nenhuma impressora USB encontrada.' };
    if (error === null && output !== 'FALHA') return { ok: true, error: null };
    return { ok: false, error: `Falha ao escrever na impressora USB: ${error ?? output}` };
  } catch (error) {
    return { ok: false, error: `Erro ao preparar impressão: ${(error as Error).message}` };
  }
}
