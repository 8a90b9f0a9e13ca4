import { afterEach, expect, test, vi } from 'vitest';
import { savePdfBlob } from './save-pdf-blob.ts';

const pdf = new Blob(['%PDF-1.4 ç']);

afterEach(() => vi.unstubAllGlobals());

test('the desktop edition gets the bytes and the name; closing its dialog is no failure', async () => {
  const salvarPdfDeBuffer = vi.fn(async () => ({ ok: true, canceled: true }));
  vi.stubGlobal('tolvarinDesktop', { salvarPdfDeBuffer });
  await savePdfBlob(pdf, 'danfe-7.pdf');
  const base64 = Buffer.from('%PDF-1.4 ç').toString('base64');
  expect(salvarPdfDeBuffer).toHaveBeenCalledWith({ base64, defaultFileName: 'danfe-7.pdf' });
});

test.each([
  ['Disco cheio', 'Disco cheio'],
  [null, 'Não foi possível salvar o DANFE.'],
])('a file that could not be written fails: %s', async (error, message) => {
  vi.stubGlobal('tolvarinDesktop', { salvarPdfDeBuffer: async () => ({ ok: false, error }) });
  await expect(savePdfBlob(pdf, 'danfe-7.pdf', 'Não foi possível salvar o DANFE.')).rejects.toThrow(message);
});

test('a browser shows the PDF in a new tab, or downloads it when it blocks the tab', async () => {
  vi.useFakeTimers();
  const open = vi.fn().mockReturnValueOnce({}).mockReturnValueOnce(null);
  const link = { click: vi.fn(), download: '' };
  vi.stubGlobal('window', { open });
  vi.stubGlobal('document', { createElement: () => link });

  await savePdfBlob(pdf, 'danfe-7.pdf');
  expect(link.click).not.toHaveBeenCalled();
  await savePdfBlob(pdf, 'danfe-7.pdf');
  expect(link).toMatchObject({ download: 'danfe-7.pdf', href: expect.stringMatching(/^blob:/) });
  expect(link.click).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
