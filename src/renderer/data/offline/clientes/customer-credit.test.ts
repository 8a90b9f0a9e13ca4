import { beforeEach, expect } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';
import { amountToCentavos } from './customer-credit.ts';

beforeEach(() => connectClient(offlineRouting));

test('store credit is loaded while the register is open', async ({ station }) => {
  const maria = { id: 'maria', empresa_id: 'loja', nome: 'Maria', saldo_credito_centavos: 1000, saldo_credito: 10 };
  await station.save({ clientes: [maria] });
  const load = (body: object, id = 'maria') => apiClient.post(`/clientes/${id}/credit`, body);

  await expect(load({ amount: '0' })).rejects.toThrow('Abra o caixa antes de adicionar crédito ao cliente.');
  await apiClient.post('/caixa/abertura', { valor: 0 });
  await expect(load({ amount: 'x' })).rejects.toThrow('Valor invalido para recarga de credito.');
  await expect(load({ amount: '5' })).rejects.toThrow('Forma de pagamento obrigatoria para recarga de credito.');
  const body = { amount: '25.00', paymentMethod: 'pix' };
  await expect(load(body, 'outra')).rejects.toThrow('Cliente nao encontrado no cache local.');

  const { data } = await load({ ...body, offline_id: 'recarga-1' });
  expect(data).toMatchObject({ saldo_credito_centavos: 3500, saldo_credito: 35, offline: true });
  await load({ ...body, amount: '1' });
  const { data: movements } = await apiClient.get('/clientes/maria/credit/movements');
  expect(movements).toMatchObject([{ valor: 1 }, { id: 'recarga-1' }]);
  expect(movements[1]).toEqual(data.movimento_credito);
  expect(movements[1]).toMatchObject({ tipo: 'recarga', valor: 25, formaPagamento: 'pix', descricao: null });

  const [, change] = await station.queued();
  expect(change).toMatchObject({
    tipo: 'cliente_credito_carregar',
    referencia_tabela: 'movimentos_credito_cliente',
    referencia_id: 'recarga-1',
    payload: { ...body, clienteId: 'maria', description: null, offline_id: 'recarga-1' },
  });
});

test.each([
  [50, 50],
  ['50', 5000],
  ['12.50', 1250],
  [8.165, 817],
  ['dez', 0],
  [undefined, 0],
])('the amount %j is %d centavos', (amount, centavos) => {
  expect(amountToCentavos(amount)).toBe(centavos);
});
