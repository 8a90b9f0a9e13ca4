import { expect, test } from 'vitest';
import { runProgram } from './run-program.ts';

test.each([
  ['console.log(process.env.IMPRESSORA)', { output: 'Balcão "1" %PATH%', error: null }],
  ['console.error("Acesso negado."); process.exit(1)', { output: '', error: 'Acesso negado.' }],
  [
    'console.log("FALHA"); process.exit(1)',
    { output: 'FALHA', error: expect.stringMatching(/terminou com o código 1/) },
  ],
])('%s', async (script, end) => {
  const environment = { IMPRESSORA: 'Balcão "1" %PATH%' };
  expect(await runProgram(process.execPath, ['-e', script], { timeLimit: 10_000, environment })).toEqual(end);
});

test('a program that does not end, or is not installed', async () => {
  const endless = await runProgram(process.execPath, ['-e', 'setInterval(() => {}, 1000)'], { timeLimit: 200 });
  expect(endless.error).toContain('não terminou a tempo');
  expect((await runProgram('sem-programa.exe', [], { timeLimit: 200 })).error).toContain('ENOENT');
});
