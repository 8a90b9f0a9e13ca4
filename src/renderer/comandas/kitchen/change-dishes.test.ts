import { AxiosError } from 'axios';
import { afterEach, expect, test, vi } from 'vitest';
import { preparationUnit } from '../../../../testing/preparation-unit.ts';
import { apiClient } from '../../data/api-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { changeDishes } from './change-dishes.ts';

afterEach(() => vi.restoreAllMocks());

/** The board's units, and the tickets that came out. */
function serve(board: unknown, printed: readonly string[]) {
  vi.spyOn(apiClient, 'get').mockImplementation(async (path, config) => {
    if (board instanceof Error) throw board;
    const params = config?.params as { chave_grupo?: string } | undefined;
    return { data: path === '/itens-preparo' ? board : { ja_impresso: printed.includes(params?.chave_grupo ?? '') } };
  });
  return vi.spyOn(toast, 'lastingWarning').mockReturnValue('');
}

test('whoever changes dishes reads which ones were printed lately, in whatever mode', async () => {
  const ordered = (id: string, fields: object) =>
    preparationUnit(id, { lote_pedido_id: 'p1', solicitado_em: new Date().toISOString(), ...fields });
  const told = serve(
    [
      ordered('1', {}),
      ordered('2', {}),
      ordered('3', { descricao: 'Caldo' }),
      ordered('4', { descricao: 'Salada', comanda_item_id: 'l2' }),
      ordered('5', { descricao: 'Pudim', solicitado_em: new Date(Date.now() - 61 * 60 * 1000).toISOString() }),
    ],
    ['p1|cozinha|prod:Espeto', 'p1|cozinha|prod:Salada', 'p1|cozinha|prod:Pudim'],
  );
  const notice = (dishes: string) => [`Já impresso sem esta mudança: ${dishes}.`, 'Avise quem prepara.'];
  await changeDishes([{ comanda_id: 'c1' }], async () => undefined);
  await expect.poll(() => told.mock.calls).toEqual([notice('2x Espeto, 1x Salada')]);
  await changeDishes([{ comanda_id: 'c1', comanda_item_id: 'l2' }], async () => undefined);
  await expect.poll(() => told.mock.lastCall).toEqual(notice('1x Salada'));

  // The change may have been made, and a retry would no longer find the dishes.
  const lost = changeDishes([{ comanda_id: 'c1' }], () =>
    Promise.reject(new AxiosError('Network Error', 'ERR_NETWORK')),
  );
  await expect(lost).rejects.toThrow();
  await expect.poll(() => told.mock.lastCall).toEqual(notice('2x Espeto, 1x Salada'));
});

test('a kitchen that can not be asked holds up no change', async () => {
  const told = serve(new Error('Sem conexão'), []);
  expect(await changeDishes([{ comanda_id: 'c1' }], async () => 'feito')).toBe('feito');
  expect(told).not.toHaveBeenCalled();
});
