import type { DevicePort } from '../../ipc/empresa-bridge.ts';
import { POWERSHELL_ARGUMENTS, runProgram } from './run-program.ts';
import { USB_PRINTER_PATHS } from './usb-printer-paths.ts';

/** Some editions of Windows can't list printer ports; their USB ports come from the registry or from the devices. */
const SCRIPT = String.raw`[Console]::OutputEncoding = [Text.Encoding]::UTF8
$ports = New-Object System.Collections.ArrayList
function Add-Port($name, $description) { [void]$ports.Add(@{ Name = $name; Description = $description }) }

try {
    Get-PrinterPort -ErrorAction Stop | ForEach-Object { Add-Port $_.Name $_.Description }
} catch {}

if ($ports.Count -eq 0) {
    try {
        $monitor = 'HKLM:\SYSTEM\CurrentControlSet\Control\Print\Monitors\USB Monitor\Ports'
        Get-ChildItem $monitor -ErrorAction Stop | ForEach-Object { Add-Port $_.PSChildName 'USB Printer Port' }
    } catch {}
}

if ($ports.Count -eq 0) {
    try {
        Add-Type -TypeDefinition @'
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

public static class TvPortEnum {${USB_PRINTER_PATHS}}
'@
        $number = 0
        foreach ($path in [TvPortEnum]::GetPaths()) {
            $number++
            Add-Port ('USB{0:d3}' -f $number) 'Impressora USB'
        }
    } catch {}
}

try {
    foreach ($name in [IO.Ports.SerialPort]::GetPortNames()) { Add-Port $name 'Porta Serial' }
} catch {}

ConvertTo-Json -Compress -InputObject $ports
`;

interface ListedPort {
  Name?: string | null;
  Description?: string | null;
}

export async function listDevicePorts(run = runProgram): Promise<DevicePort[]> {
  const { output, error } = await run('powershell.exe', [...POWERSHELL_ARGUMENTS, '-Command', SCRIPT], {
    timeLimit: 10_000,
  });
  if (error !== null || output === '') return [];
  try {
    const listed: ListedPort | ListedPort[] = JSON.parse(output);
    return [listed].flat().flatMap(({ Name, Description }) => {
      const name = Name?.trim().toUpperCase();
      return name ? [{ name, description: Description?.trim() ?? '' }] : [];
    });
  } catch {
    return [];
  }
}
