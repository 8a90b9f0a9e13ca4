import { AxiosError } from 'axios';
import { afterEach, expect, test, vi } from 'vitest';
import { preparationUnit } from '../../../../testing/preparation-unit.ts';
import { apiClient } from '../../data/api-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { changeDishes, moveDishes } from './change-dishes.ts';

afterEach(() => vi.restoreAllMocks());

/** The kitchen's units, and the tickets that came out. */
function serve(units: unknown, printed: readonly string[]) {
  vi.spyOn(apiClient, 'get').mockImplementation(async (path, config) => {
    if (units instanceof Error) throw units;
    const params = config?.params as { chave_grupo?: string } | undefined;
    return { data: path === '/itens-preparo' ? units : { ja_impresso: printed.includes(params?.chave_grupo ?? '') } };
  });
  return vi.spyOn(toast, 'warning').mockReturnValue('');
}

test('whoever changes dishes reads which ones were printed or begun lately, in whatever mode', async () => {
  const now = new Date().toISOString();
  const ordered = (descricao: string, fields: object = {}) =>
    preparationUnit(descricao, { descricao, lote_pedido_id: 'p1', solicitado_em: now, ...fields });
  const told = serve(
    [
      ordered('Espeto', { status_preparo: 'cancelado' }),
      ordered('Espeto'),
      ordered('Caldo'),
      ordered('Arroz', { iniciado_em: now }),
      ordered('Farofa', { iniciado_em: now, pronto_em: now }),
      ordered('Salada', { comanda_item_id: 'l2' }),
      ordered('Vinagrete', { entregue_em: now }),
      ordered('Pudim', { solicitado_em: new Date(Date.now() - 61 * 60 * 1000).toISOString() }),
    ],
    ['Espeto', 'Salada', 'Vinagrete', 'Pudim'].map((name) => `p1|cozinha|prod:${name}`),
  );
  const notice = (dishes: string) => [`Já impresso ou em preparo sem esta mudança: ${dishes}.`, 'Avise quem prepara.'];
  await changeDishes([{ comanda_id: 'c1' }], async () => undefined);
  await expect.poll(() => told.mock.calls).toEqual([notice('2x Espeto, 1x Arroz, 1x Salada')]);
  await changeDishes([{ comanda_id: 'c1', comanda_item_id: 'l2' }], async () => undefined);
  await expect.poll(() => told.mock.lastCall).toEqual(notice('1x Salada'));
  await moveDishes(['c1'], async () => undefined);
  await expect.poll(() => told.mock.lastCall).toEqual(notice('1x Espeto, 1x Salada'));

  const lost = changeDishes([{ comanda_id: 'c1' }], () =>
    Promise.reject(new AxiosError('Network Error', 'ERR_NETWORK')),
  );
  await expect(lost).rejects.toThrow();
  await expect.poll(() => told.mock.lastCall).toEqual(notice('2x Espeto, 1x Arroz, 1x Salada'));
});

test('a kitchen that can not be asked holds up no change', async () => {
  const told = serve(new Error('Sem conexão'), []);
  expect(await changeDishes([{ comanda_id: 'c1' }], async () => 'feito')).toBe('feito');
  expect(told).not.toHaveBeenCalled();
});
