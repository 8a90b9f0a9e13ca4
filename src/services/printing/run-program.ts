import { execFile } from 'node:child_process';

export type RunProgram = (program: string, args: readonly string[], options: RunOptions) => Promise<ProgramRun>;

export interface RunOptions {
  /** Milliseconds. */
  timeLimit: number;
  /** Values that the program reads as data. Inside its arguments they could become commands. */
  environment?: Record<string, string>;
  /** Passes the arguments without quoting them, for cmd.exe, which has rules of its own. */
  verbatim?: boolean;
}

export interface ProgramRun {
  output: string;
  /** Why the run failed, or null. */
  error: string | null;
}

export const runProgram: RunProgram = (program, args, { timeLimit, environment, verbatim }) =>
  new Promise((resolve) => {
    const options = {
      timeout: timeLimit,
      env: { ...process.env, ...environment },
      windowsVerbatimArguments: verbatim,
      windowsHide: true,
    };
    execFile(program, args, options, (failure, output, complaint) => {
      resolve({ output: output.trim(), error: failure && reason(program, failure, complaint.trim()) });
    });
  });

/** Arguments of powershell.exe, before those that name the script. */
export const POWERSHELL_ARGUMENTS = ['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass'];

function reason(program: string, failure: { message: string; killed?: boolean; code?: unknown }, complaint: string) {
  if (failure.killed) return `${program} não terminou a tempo.`;
  if (complaint) return complaint;
  return typeof failure.code === 'number' ? `${program} terminou com o código ${failure.code}.` : failure.message;
}
