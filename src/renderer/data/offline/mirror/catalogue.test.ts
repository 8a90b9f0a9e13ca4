import { expect } from 'vitest';
import { test as atStation } from '../../../../../testing/offline-station.ts';
import { connectToMarket } from '../../../../../testing/station-line.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import type { FormaPagamento } from '../../company/formas-pagamento-record.ts';
import { warmLocalCache } from '../../sync/warm-local-cache.ts';
import * as offlineRouting from '../offline-routing.ts';
import { mirrorResponseToLocalTables } from './mirror-response.ts';

connectClient({ ...offlineRouting, mirrorResponseToLocalTables });

const test = atStation.extend<{ line: Awaited<ReturnType<typeof connectToMarket>> }>({
  line: async ({ station: _ }, use) => {
    const line = await connectToMarket();
    await warmLocalCache();
    await use(line);
  },
});

const get = async (path: string) => (await apiClient.get(path)).data;
const post = async (path: string, body: object) => (await apiClient.post(path, body)).data;
const product = async (search: string) => (await get(`/produtos?search=${search}`)).data[0];

test.for([
  { path: '/categorias', name: 'descricao' },
  { path: '/fornecedores', name: 'nome' },
  { path: '/localizacoes', name: 'nome' },
  { path: '/estacoes-preparo', name: 'nome' },
  { path: '/servicos', name: 'nome' },
  { path: '/produtos/combos', name: 'nome' },
])('$path is without a connection as it was last written', async ({ path, name }, { line }) => {
  await post(path, { [name]: 'Teste novo' });
  const renamed = await post(path, { [name]: 'Teste antigo' });
  const deleted = await post(path, { [name]: 'Teste excluído' });
  await apiClient.patch(`${path}/${renamed.id}`, { [name]: 'Teste renomeado' });
  await apiClient.delete(`${path}/${deleted.id}`);

  line.cut();
  const answer = await get(path);
  const names: string[] = (answer.data ?? answer).map((row: Record<string, string>) => row[name]);
  expect(names.filter((text) => text.startsWith('Teste')).sort()).toEqual(['Teste novo', 'Teste renomeado']);
});

test('payment forms are without a connection as they were last switched, with their fees', async ({ line }) => {
  const forms = async (): Promise<FormaPagamento[]> => get('/pagamentos/formas?todas=1');
  const ids = Object.fromEntries((await forms()).map(({ codigo, id }) => [codigo, id]));
  await post('/pagamentos/desativar', { formaPagamentoId: ids.cartao_debito });
  await post('/pagamentos/ativar', { formaPagamentoId: ids.financiamento });
  await post('/pagamentos/ativar', { formaPagamentoId: ids.cartao_credito, taxa_mensal: null });
  await post('/pagamentos/ativar', { formaPagamentoId: ids.pix, taxa_mensal: 0.99, taxa_mensal_tipo: 'fixo' });
  await post('/pagamentos/ativar', { formaPagamentoId: ids.pix });

  line.cut();
  const offline = Object.fromEntries((await forms()).map((form) => [form.codigo, form]));
  expect(offline.cartao_debito).toMatchObject({ ativo: false });
  expect(offline).toMatchObject({
    financiamento: { ativo: true },
    cartao_credito: { taxa_mensal: null },
    pix: { taxa_mensal: 0.99, taxa_mensal_tipo: 'fixo' },
  });
});

test('a product keeps up with its option groups, its registries and its main picture', async ({ line }) => {
  const { id, categoria_id, fornecedor_id, codigo_barras } = await product('Manteiga');
  const withPrice = (preco_adicional_centavos: number) => ({
    nome: 'Sal',
    tipo_calculo: 'soma',
    componentes: [{ nome: 'Flor de sal', preco_adicional_centavos }],
  });
  const kept = await post('/produtos/componentes/grupos', withPrice(100));
  const dropped = await post('/produtos/componentes/grupos', withPrice(0));
  const grupos = [kept, dropped].map((grupo, ordem) => ({ grupo_id: grupo.id, ordem, ativo: true }));
  await apiClient.patch(`/produtos/${id}/componentes`, { grupos });
  await apiClient.patch(`/produtos/componentes/grupos/${kept.id}`, withPrice(250));
  await apiClient.delete(`/produtos/componentes/grupos/${dropped.id}`);
  await apiClient.patch(`/categorias/${categoria_id}`, { descricao: 'Laticínios' });
  await apiClient.delete(`/fornecedores/${fornecedor_id}`);
  const picture = await post(`/produtos/${id}/imagens`, { url: '/api/uploads/produto/pote.png' });
  await apiClient.patch(`/produtos/${id}/imagens/${picture.id}/principal`, {});

  line.cut();
  const fields = { nome: 'Manteiga 200 g', categoria: 'Laticínios', fornecedor_id: null, url_imagem: picture.url };
  const options = {
    tem_componentes: true,
    grupos_componentes: [{ grupo_id: kept.id, componentes: [{ preco_adicional_centavos: 250 }] }],
  };
  expect((await get(`/produtos/barcode/${codigo_barras}`)).data).toMatchObject({ ...fields, ...options });
  await apiClient.patch(`/produtos/${id}`, { preco: 12.9 });
  expect(await product('Manteiga')).toMatchObject({ ...fields, ...options });
});
