import { readFileSync } from 'node:fs';
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { testCertificate } from '../../../testing/test-certificate.ts';
import { checkDigit } from '../fiscal/access-key.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => {
  vi.useRealTimers();
  return app.close();
});

async function sell(): Promise<string> {
  const price = { valor_unitario_centavos: 900, total_centavos: 900 };
  const sale = {
    total: 9,
    items: [{ tipo: 'produto', quantidade: 1, descricao: 'Pão & leite', ...price }],
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 900, recebido_centavos: 900, troco_centavos: 0 }],
  };
  return (await owner('POST', '/vendas', sale)).body.venda.id;
}

test('a consumer note is issued once, found, and cancelled with a reason', async () => {
  const venda_id = await sell();
  const find = async () => (await owner('GET', `/fiscal/nfce/venda/${venda_id}`)).body.nota;
  expect(await find()).toBeNull();

  await owner('POST', '/fiscal', {
    percentual_imposto_aproximado: 10,
    informacoes_complementares: 'Troca só em 7 dias',
  });
  const { nfce } = (await owner('POST', '/fiscal/nfce/emitir-agora', { venda_id, nome_consumidor: 'Ana' })).body;
  expect(nfce.chave).toMatch(/^\d{44}$/);
  expect(checkDigit(nfce.chave.slice(0, 43))).toBe(Number(nfce.chave[43]));
  expect(await find()).toMatchObject({ status: 'autorizada', chave: nfce.chave, nome_consumidor: 'Ana' });
  expect((await find()).xml_autorizado).toContain('<xProd>Pão &amp; leite</xProd>');
  expect((await find()).xml_autorizado).toMatch(
    /<infCpl>Valor aproximado dos tributos: .*\(10%\) - Troca so em 7 dias</,
  );
  expect((await owner('POST', '/fiscal/nfce/emitir-agora', { venda_id })).status).toBe(422);

  const cancel = (justificativa: string) => owner('POST', '/fiscal/nfce/cancelar', { venda_id, justificativa });
  expect((await cancel('Engano')).status).toBe(422);
  expect((await cancel('O cliente desistiu.')).status).toBe(204);
  expect((await find()).status).toBe('cancelada');
});

test('the goods of a sale get an NFC-e or an NF-e, and the other once that is cancelled', async () => {
  const address = { endereco: 'Rua das Flores', cidade: 'Campinas', estado: 'SP', cep: '13050070' };
  const { id: cliente_id } = (await owner('POST', '/clientes', { nome: 'Rui', cpf: '90010060510', ...address })).body;
  const venda_id = await sell();
  const issue = async (kind: string) =>
    (await owner('POST', `/fiscal/${kind}/emitir-agora`, { venda_id, cliente_id })).body.detalhe;
  const justificativa = 'Documento escolhido errado';
  for (const [kind, other, refusal] of [
    ['nfce', 'nfe', 'A venda já tem uma NFC-e autorizada.'],
    ['nfe', 'nfce', 'A venda já tem uma NF-e autorizada.'],
  ] as const) {
    expect(await issue(kind)).toBeUndefined();
    expect(await issue(other)).toBe(refusal);
    await owner('POST', `/fiscal/${kind}/cancelar`, { venda_id, justificativa });
  }
});

test("a note of the year's last evening is that year's", async () => {
  vi.useFakeTimers({ now: new Date('2030-12-31T22:15:00-03:00'), toFake: ['Date'] });
  owner = await logIn(app, 'demo');
  const venda_id = await sell();
  await owner('POST', '/fiscal/nfce/emitir-agora', { venda_id });
  const { chave, xml_autorizado } = (await owner('GET', `/fiscal/nfce/venda/${venda_id}`)).body.nota;
  expect(chave.slice(2, 6)).toBe('3012');
  expect(xml_autorizado).toContain('<dhEmi>2030-12-31T22:15:00-03:00</dhEmi>');
});

test('a newly founded company sets up its notes before it issues one, and renews its certificate', async () => {
  const { id } = (await owner('POST', '/empresa', { nome: 'Filial', cnpj: '12345678000195' })).body;
  owner = await logIn(app, 'demo', id);
  const issue = async () => (await owner('POST', '/fiscal/nfce/emitir-agora', { venda_id: await sell() })).body.detalhe;
  expect(await issue()).toContain('sem certificado digital');
  const certificado_base64 = readFileSync(testCertificate.path, 'base64');
  await owner('POST', '/fiscal/certificado', { certificado_base64, senha: testCertificate.password });
  expect(await issue()).toContain('sem código CSC');
  vi.useFakeTimers({ now: new Date('2076-04-08T12:00:00Z'), toFake: ['Date'] });
  owner = await logIn(app, 'demo', id);
  expect(await issue()).toContain('sem certificado digital válido');
});

test('where a sale needs two notes, each takes its share of the discount', async () => {
  const line = { quantidade: 1, valor_unitario_centavos: 3000, total_centavos: 3000 };
  const sale = {
    total: 40,
    desconto_geral_centavos: 2000,
    items: [
      { tipo: 'produto', descricao: 'Pomada', ...line },
      { tipo: 'servico', descricao: 'Corte', ...line },
    ],
    pagamentos: [{ metodo: 'pix', valor_centavos: 4000, troco_centavos: 0 }],
  };
  const { id: venda_id } = (await owner('POST', '/vendas', sale)).body.venda;
  await owner('POST', '/fiscal/nfce/emitir-agora', { venda_id });
  const { nota } = (await owner('GET', `/fiscal/nfce/venda/${venda_id}`)).body;
  expect(nota.xml_autorizado).toContain('<vNF>20.00</vNF>');
});

test('a note of goods needs a complete customer, one of services needs services', async () => {
  const venda_id = await sell();
  const { id: cliente_id } = (await owner('POST', '/clientes', { nome: 'Rui' })).body;
  const reason = async (kind: string, more = {}) =>
    (await owner('POST', `/fiscal/${kind}/emitir-agora`, { venda_id, ...more })).body.detalhe;
  expect(await reason('nfe')).toContain('vincule um cliente');
  expect(await reason('nfe', { cliente_id })).toContain('sem CPF');
  expect(await reason('nfse')).toContain('não tem itens');
});
