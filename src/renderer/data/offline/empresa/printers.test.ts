import { beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { type PrinterConfigMap, type PrinterConfigPatch, printerPatchOf } from '../../company/impressao-record.ts';
import { mirrorPrinters } from '../mirror/company.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => connectClient(offlineRouting));

const inShop = { empresa_id: 'loja' };

test('without a printer, every destination has its usual paper', async ({ station }) => {
  workAt('caixa-1');
  await station.save({
    estacoes_preparo: [
      { id: '1', ...inShop, codigo: 'bar', ordem: 2 },
      { id: '2', ...inShop, codigo: 'cozinha', ordem: 1, ativo: false },
    ],
  });
  const { meta, ...printers } = await read();
  expect(meta).toEqual({ device_id: 'caixa-1', escopo: 'estacao' });
  expect(Object.entries(printers).map(([tipo, { largura_papel_mm }]) => [tipo, largura_papel_mm])).toEqual([
    ['balcao', 80],
    ['comanda', 80],
    ['cozinha', 80],
    ['bar', 80],
    ['etiqueta', 80],
    ['delivery', 80],
    ['contrato', 210],
    ['orcamento', 210],
    ['documentos', 210],
  ]);
  expect(printers.balcao).toMatchObject({ id: null, modo_conexao: 'sistema', porta: 9100, quantidade_vias_cupom: 1 });
});

test('a network printer serves all stations, any other one only its own', async ({ station }) => {
  workAt('caixa-1');
  const patch = {
    device_id: 'caixa-1',
    impressora_nome: ' Epson ',
    largura_papel_mm: '58mm',
    modo_auto_impressao_venda: 'fiscal',
    impressora_comanda_modo_conexao: 'rede',
    impressora_comanda_host: '10.0.0.9',
    impressora_comanda_auto_imprimir: true,
    impressora_etiqueta_auto_imprimir: true,
  };
  const saved = await save(patch);
  expect(saved.balcao).toMatchObject({
    impressora_nome: 'Epson',
    largura_papel_mm: 58,
    modo_auto_impressao_venda: 'fiscal',
    porta: null,
  });
  expect(saved.comanda).toMatchObject({ host: '10.0.0.9', porta: 9100, auto_imprimir: true, device_id: '' });
  expect(saved.etiqueta?.auto_imprimir).toBe(false);
  const { impressora_etiqueta_auto_imprimir: _, ...payload } = patch;
  expect(await station.queued()).toMatchObject([
    {
      tipo: 'empresa_impressao_editar',
      referencia_tabela: 'empresa_impressora',
      referencia_id: 'loja',
      payload,
    },
  ]);

  workAt('caixa-2');
  expect(await read()).toMatchObject({ balcao: { impressora_nome: '' }, comanda: { host: '10.0.0.9' } });
  const unset = await save({ impressora_etiqueta_nome: 'Argox' });
  expect(unset.comanda).toMatchObject({ host: '10.0.0.9' });
  const own = await save({ impressora_comanda_modo_conexao: 'porta', impressora_comanda_porta_dispositivo: 'COM3' });
  expect(own.comanda).toMatchObject({ porta_dispositivo: 'COM3', device_id: 'caixa-2' });

  workAt('caixa-1');
  expect((await read()).comanda).toEqual(saved.comanda);
  const again = await save({ ...patch, impressora_comanda_host: '10.0.0.10' });
  expect(again.comanda).toMatchObject({ id: saved.comanda?.id, host: '10.0.0.10' });
  expect(again.balcao?.id).toBe(saved.balcao?.id);

  workAt('caixa-2');
  expect((await read()).comanda).toMatchObject({ porta_dispositivo: 'COM3' });
});

test('a change waits for the server without the printers that it leaves as they are', async ({ station }) => {
  workAt('caixa-1');
  await save({ impressora_comanda_modo_conexao: 'rede', impressora_comanda_host: '10.0.0.9' });
  await save({ ...printerPatchOf(await read()), impressora_etiqueta_nome: 'Argox' });
  const [, { payload } = {}] = await station.queued();
  expect(payload).toEqual({ device_id: 'caixa-1', impressora_etiqueta_nome: 'Argox' });
});

test("the server's answer replaces this station's printers alone", async ({ station }) => {
  workAt('caixa-1');
  const row = (id: string, tipo: string, device_id: string, modo_conexao: string) => {
    return { id, ...inShop, tipo, device_id, modo_conexao };
  };
  await station.save({
    empresa_impressora: [
      row('1', 'balcao', 'caixa-1', 'sistema'),
      row('2', 'balcao', 'caixa-2', 'sistema'),
      row('3', 'balcao', '', 'rede'),
      row('4', 'comanda', 'caixa-1', 'porta'),
      row('5', 'comanda', '', 'rede'),
      row('6', 'delivery', 'caixa-1', 'sistema'),
    ],
  });
  const response = {
    balcao: row('7', 'balcao', 'caixa-1', 'porta'),
    comanda: row('8', 'comanda', '', 'rede'),
    delivery: { ...row('', 'delivery', 'caixa-1', 'sistema'), id: null },
    meta: { device_id: 'caixa-1', escopo: 'estacao' },
  };
  const { bridge, companyId } = station;
  await mirrorPrinters({ bridge, companyId, response, payload: {}, path: '/empresa/impressao', isReplay: false });
  expect((await station.rows('empresa_impressora')).map(({ id }) => id)).toEqual(['2', '3', '6', '7', '8']);
});

function workAt(stationId: string): void {
  vi.stubGlobal('window', new EventTarget());
  localStorage.setItem('tolvarin_device_id', stationId);
}

async function read(): Promise<PrinterConfigMap> {
  return (await apiClient.get('/empresa/impressao')).data;
}

async function save(patch: PrinterConfigPatch): Promise<PrinterConfigMap> {
  return (await apiClient.patch('/empresa/impressao', patch)).data;
}
