import type { DeviceAnswer } from '../../ipc/empresa-bridge.ts';
import { runProgram } from './run-program.ts';
import { withTemporaryFiles } from './temporary-files.ts';

/**
 * With delayed expansion (!NAME!) the values are put in after cmd.exe has parsed the command, so no & or % in them means
 * anything. The code page makes its messages readable.
 */
const COPY = 'chcp 65001 >nul & copy /b "!TOLVARIN_BYTES!" "!TOLVARIN_SHARE!"';

/** The bytes reach the printer's queue as they are, without its driver. */
export async function sendBytesToSharedPrinter(
  bytes: Uint8Array,
  sharePath: string,
  run = runProgram,
): Promise<DeviceAnswer> {
  try {
    const { error } = await withTemporaryFiles('tvnprint', { bin: bytes }, ({ bin }) =>
      run('cmd.exe', ['/d', '/v:on', '/s', '/c', `"${COPY}"`], {
        timeLimit: 10_000,
        environment: { TOLVARIN_BYTES: bin, TOLVARIN_SHARE: copyTarget(sharePath) },
        verbatim: true,
      }),
    );
    return { ok: error === null, error: error === null ? null : `Falha ao imprimir em ${sharePath}: ${error}` };
  } catch (error) {
    return { ok: false, error: `Erro ao preparar impressão: ${(error as Error).message}` };
  }
}

/** `copy` takes a slash for a switch, and a quotation mark, which no share has in its name, for the end of the path. */
function copyTarget(sharePath: string): string {
  return sharePath.replaceAll('/', '\\').replaceAll('"', '');
}
