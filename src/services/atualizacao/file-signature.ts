import { POWERSHELL_ARGUMENTS, runProgram } from '../printing/run-program.ts';

/** What Windows finds when it checks the signature of a program. */
export interface FileSignature {
  /** `Valid`, `NotSigned`, or what is wrong with it. */
  status: string;
  publisher: string | null;
}

/** Started from a newer PowerShell, Windows' own would look for the command among the other's modules. */
const SCRIPT = `$ErrorActionPreference = 'Stop'
$env:PSModulePath = $PSHOME + '\\Modules'
[Console]::OutputEncoding = [Text.Encoding]::UTF8
$signature = Get-AuthenticodeSignature -LiteralPath $env:TOLVARIN_FILE
@{ status = $signature.Status.ToString(); publisher = $signature.SignerCertificate.Subject } | ConvertTo-Json`;

export async function readSignature(path: string, run = runProgram): Promise<FileSignature> {
  const { output, error } = await run('powershell.exe', [...POWERSHELL_ARGUMENTS, '-Command', SCRIPT], {
    timeLimit: 60_000,
    environment: { TOLVARIN_FILE: path },
  });
  if (error) throw new Error(error);
  return JSON.parse(output);
}
