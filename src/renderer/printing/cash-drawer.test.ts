/*
 * Runs one drawer kick through four states in a row: no desktop bridge, a configured counter
 * printer, no counter printer, and a configuration that can't be read.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { kickCashDrawer } from './cash-drawer.ts';

afterEach(() => vi.unstubAllGlobals());

test('the pulse goes to the printer of the counter', async () => {
  const sent = answerCalls({ balcao: { modo_conexao: 'porta', porta_dispositivo: 'USB001' } });
  expect(await kickCashDrawer()).toMatchObject({ ok: false });
  // The bridge is checked before the configuration is read, so a browser sends no call at all.
  // Fields that the record lacks reach the bridge as null.
  expect(sent).toEqual([]);

  const abrirGaveta = vi.fn(async () => ({ ok: true, error: null }));
  vi.stubGlobal('tolvarinDesktop', { abrirGaveta });
  expect(await kickCashDrawer()).toEqual({ ok: true, error: null });
  const address = { modoConexao: 'porta', portaDispositivo: 'USB001', host: null, porta: null, printerName: null };
  expect(abrirGaveta).toHaveBeenCalledWith(address);

  answerCalls({});
  expect((await kickCashDrawer()).error).toContain('Impressora de balcão não configurada.');
  answerCalls(new Error('sem conexão'));
  expect(await kickCashDrawer()).toEqual({ ok: false, error: 'sem conexão' });
});
