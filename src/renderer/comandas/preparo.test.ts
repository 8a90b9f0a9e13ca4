import { expect, test, vi } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { atualizarStatusItemPreparo, fetchPrintModeSetting, listarItensPreparo, PREPARO_UPDATED } from './preparo.ts';

test('a list asks only for what its filter names', async () => {
  const sent = answerCalls([]);
  await listarItensPreparo();
  await listarItensPreparo({ board: false, destino: '' });
  await listarItensPreparo({ dias: 0, historico: true, origem: 'comanda', destino: 'bar' });
  expect(sent).toEqual([
    'GET /itens-preparo',
    'GET /itens-preparo?board=false',
    'GET /itens-preparo?destino=bar&origem=comanda&historico=true&dias=0',
  ]);
});

test('the kitchen hears of changes that were made, not of failed ones', async () => {
  const heard = vi.fn();
  vi.stubGlobal('window', new EventTarget());
  window.addEventListener(PREPARO_UPDATED, heard);

  answerCalls(new Error('Sem conexão'));
  await expect(atualizarStatusItemPreparo('1', 'pronto')).rejects.toThrow('Sem conexão');
  expect(heard).not.toHaveBeenCalled();

  const sent = answerCalls({});
  await atualizarStatusItemPreparo('1/2', 'pronto');
  expect(heard).toHaveBeenCalledTimes(1);
  expect(sent).toEqual([['PATCH /itens-preparo/1%2F2/status', { status_preparo: 'pronto' }]]);
});

test('the print mode is null when it is not known', async () => {
  answerCalls({ modo_impressao_pedido: 'por_pedido' });
  expect(await fetchPrintModeSetting()).toBe('por_pedido');
  answerCalls(new Error('Sem conexão'));
  expect(await fetchPrintModeSetting()).toBeNull();
});
