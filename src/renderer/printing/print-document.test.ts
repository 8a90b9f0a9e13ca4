/*
 * Drives `printDocument` with a stubbed bridge and looks at both ends: the request that reaches
 * the bridge, and the answer or sentence that comes back to the user. The last test does the same
 * for saving a PDF.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import type { PrintAnswer, PrintRequest } from '../../ipc/empresa-bridge.ts';
import { printDocument } from './print-document.ts';
import { describePrintFailure, type PrintResult } from './print-result.ts';
import { saveHtmlAsPdf } from './save-html-as-pdf.ts';

const printSilently = vi.fn<(request: PrintRequest) => Promise<Partial<PrintAnswer>>>();
// The reset also forgets earlier calls, which the checks on `mock.calls` and on nothing being sent
// depend on.
beforeEach(() => {
  printSilently.mockReset().mockResolvedValue({ ok: true });
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: printSilently });
});
afterEach(() => vi.unstubAllGlobals());

const network = { modo_conexao: 'rede', impressora_nome: '', host: '10.0.0.9', porta: 9100, largura_papel_mm: 58 };
/**
 * What a request holds when the document names its own printer: nothing of the destination's
 * address may slip in.
 */
const unusedAddress = { host: null, porta: null, portaDispositivo: null, larguraPapelMm: null };

test("a document goes to its destination's printer, or to the one it names", async () => {
  answerCalls({ balcao: network });
  const html = '<p>Recibo</p>';
  // A blank name counts as none, so the network printer of `balcao` is used. 50 copies are cut to
  // 20, and the 0 below is raised to 1.
  expect(await printDocument({ html, copies: 50, printerName: ' ' })).toMatchObject({ ok: true, printerName: null });
  await printDocument({ html, copies: 0, printerName: ' Etiquetas ', pageSizeMm: { width: 40, height: 25 } });
  expect(printSilently.mock.calls).toEqual([
    [
      {
        html,
        printerName: '',
        copies: 20,
        modoConexao: 'rede',
        host: '10.0.0.9',
        porta: 9100,
        portaDispositivo: null,
        larguraPapelMm: 58,
        pageSizeMm: null,
      },
    ],
    [
      {
        html,
        printerName: 'Etiquetas',
        copies: 1,
        modoConexao: 'sistema',
        ...unusedAddress,
        pageSizeMm: { width: 40, height: 25 },
      },
    ],
  ]);
});

// The cases follow the order of the checks: no configuration, blank host, blank port, and an
// unknown mode, which is treated as a system printer and so needs a name. The old name 'Velha' is
// answered for the network printer, but not for the port.
test.each([
  [undefined, 'Nenhuma configuracao de impressora foi encontrada para este tipo de documento.', null],
  [{ ...network, host: ' ', impressora_nome: 'Velha' }, 'A impressora de rede esta sem IP configurado.', 'Velha'],
  [
    { modo_conexao: 'porta', porta_dispositivo: ' ', impressora_nome: 'Velha' },
    'A porta do dispositivo nao esta configurada (ex: USB001, COM1).',
    null,
  ],
  [{ modo_conexao: 'outro', host: '10.0.0.9' }, 'A impressora do sistema nao esta configurada.', null],
])('with the printer %j nothing is sent', async (balcao, error, printerName) => {
  answerCalls({ balcao });
  // Without a `tipo` the document goes to `balcao`, the only printer set here.
  expect(await printDocument({ html: '' })).toEqual({ ok: false, source: 'desktop-silent', error, printerName });
  expect(printSilently).not.toHaveBeenCalled();
});

test('the user learns why a print failed', async () => {
  answerCalls({ balcao: { modo_conexao: 'sistema', impressora_nome: ' Térmica ' } });
  const failure = async () => describePrintFailure(await printDocument({ html: '' }));
  const notPrinted = 'Não foi possível concluir a impressão na impressora "Térmica".';
  const advice = 'Verifique a impressora configurada nesta máquina.';

  // The prefix and the line break are taken out of the detail, and a full stop is added. The next
  // error already ends with one and must not get a second.
  printSilently.mockResolvedValue({ ok: false, error: 'Error:  sem \n papel' });
  expect(await failure()).toBe(`${notPrinted} ${advice} Detalhe: sem papel.`);
  printSilently.mockRejectedValue(new Error('canal fechado.'));
  expect(await failure()).toBe(`${notPrinted} ${advice} Detalhe: canal fechado.`);

  const unnamed: PrintResult = { ok: false, source: 'desktop-silent', error: null, printerName: null };
  expect(describePrintFailure(unnamed)).toBe(`Não foi possível concluir a impressão. ${advice}`);
});

test('a PDF that the user gave up is no failure', async () => {
  const answer = { ok: true, canceled: true, filePath: null, error: null };
  // `canceled` must arrive beside `ok: true`, so that callers can tell a closed dialog from a
  // saved file.
  vi.stubGlobal('tolvarinDesktop', { salvarPdfDeHtml: async () => answer });
  expect(await saveHtmlAsPdf('', 'Recibo.pdf')).toEqual({ ...answer, source: 'desktop-pdf', printerName: null });
});
