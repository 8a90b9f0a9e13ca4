import { beforeEach, expect } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => connectClient(offlineRouting));

const inShop = { empresa_id: 'loja' };

test('a comanda is closed into a sale, which the server makes when it hears of the closing', async ({ station }) => {
  await openComanda(station);
  const closing = {
    pagamentos: [
      { metodo: 'dinheiro', valor_centavos: 5000, recebido_centavos: 6000 },
      { metodo: 'pre_pago', valor_centavos: 2000, recebido_centavos: 2000, cliente_id: 'maria' },
      { metodo: 'PRAZO', valor_centavos: 8540, recebido_centavos: 8540, cliente_id: 'maria' },
    ],
    adicionais: { aplicar_couvert: true, quantidade_pessoas: 3, aplicar_taxa_servico: true, desconto_centavos: 500 },
  };
  const { comanda, venda, mensagem } = await close(closing);

  expect(mensagem).toBe('Comanda fechada offline. A venda sera sincronizada quando o servidor voltar.');
  expect(comanda).toMatchObject({ status: 'fechada', total_centavos: 15540, mesa_numero: '4', itens: [{}, {}, {}] });
  expect(venda).toMatchObject({
    numero_venda: expect.stringMatching(/^OFF-\d{13}$/),
    cliente_id: 'maria',
    total_centavos: 15540,
    desconto_geral_centavos: 500,
    comanda_id: 'c',
    responsavel_venda_id: 'dono',
    offline: true,
    itens: [
      { descricao: 'Costela (1.5 kg)', quantidade: 1.5, valor_unitario_centavos: 1600, combo_id: null },
      { combo_id: 'almoco', produto_combo_id: 'almoco' },
    ],
    pagamentos: [
      { recebido_centavos: 6000, pago_em: venda.criado_em },
      { recebido_centavos: 2000 },
      { recebido_centavos: 0, pago_em: null },
    ],
  });
  expect(await station.rows('vendas')).toMatchObject([{ id: venda.id, offline: 1, offline_id: venda.id }]);
  const statuses = await station.rows('pagamento_status');
  expect(statuses.map(({ status }) => status)).toEqual(['aprovado', 'aprovado', 'pendente']);
  expect(await station.rows('mesas')).toMatchObject([{ status: 'livre' }]);
  expect(await station.rows('clientes')).toMatchObject([{ id: 'maria', saldo_credito_centavos: 500 }]);
  expect(await station.queued()).toMatchObject([
    { tipo: 'comanda_fechar', referencia_id: 'c', payload: { comandaId: 'c', offline_id: venda.id, ...closing } },
  ]);
  await expect(close(closing)).rejects.toThrow('Comanda nao encontrada ou ja fechada.');
});

test('a comanda without a standing line is not closed', async ({ station }) => {
  await openComanda(station, {}, { status: 'cancelado' });
  await expect(close({})).rejects.toThrow('Comanda nao possui itens.');
  expect(await station.queued()).toEqual([]);
});

test('a comanda that was paid in part is closed with what is left, on the extras that the first part has fixed', async ({
  station,
}) => {
  await openComanda(station, {
    soma_paga_parcial_centavos: 5000,
    couvert_quantidade_pessoas: 2,
    couvert_total_centavos: 1000,
    taxa_servico_percentual: 5,
    desconto_centavos: 20,
  });
  const pagamentos = [{ metodo: 'pix', valor_centavos: 9000 }];
  const { venda } = await close({ pagamentos, adicionais: { aplicar_couvert: true, quantidade_pessoas: 9 } });
  expect(venda).toMatchObject({ total_centavos: 12_400 + 1000 + 620 - 20, pagamentos: [{ valor_centavos: 9000 }] });
});

test('a comanda whose lines are all cancelled is closed for its cover', async ({ station }) => {
  await openComanda(station, {}, { status: 'cancelado' });
  const { venda } = await close({ adicionais: { aplicar_couvert: true, quantidade_pessoas: 2 } });
  expect(venda).toMatchObject({ total_centavos: 1600, itens: [] });
});

async function openComanda(station: OfflineStation, comanda = {}, items = {}): Promise<void> {
  const ofComanda = { ...inShop, comanda_id: 'c', status: 'entregue' };
  await station.save({
    mesas: [{ id: 'm', ...inShop, numero: '4', status: 'ocupada' }],
    clientes: [{ id: 'maria', ...inShop, saldo_credito_centavos: 2500 }],
    comandas: [{ id: 'c', ...inShop, numero: '1', mesa_id: 'm', status: 'aberta', travada_em: 'now', ...comanda }],
    itens_comanda: [
      {
        id: 'i1',
        ...ofComanda,
        descricao: 'Costela (1.5 kg)',
        quantidade: 1,
        peso_kg: 1.5,
        total_centavos: 2400,
        ...items,
      },
      { id: 'i2', ...ofComanda, combo_id: 'almoco', total_centavos: 10000, ...items },
      { id: 'i3', ...ofComanda, total_centavos: 700, status: 'cancelado' },
    ],
    comandas_configuracoes: [
      {
        id: 'cfg',
        ...inShop,
        habilitar_couvert: true,
        couvert_valor_centavos: 800,
        habilitar_taxa_servico: true,
        taxa_servico_percentual: 10,
      },
    ],
  });
}

async function close(body: object) {
  return (await apiClient.post('/comandas/c/fechar', body)).data;
}
