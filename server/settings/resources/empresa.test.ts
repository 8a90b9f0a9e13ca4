/*
 * Runs the company settings against a whole demo server, through its HTTP routes: founding,
 * rights, registers, hours, printers and the wallet. Each test logs in as one or more demo people
 * and calls the server as they would, so a refusal is read from the answer's status, erro or
 * mensagem. Steps within a test build on one another and can't be reordered freely.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import { caixa, gerente } from '../../staff/demo/colaboradores.ts';

let app: FastifyInstance;

// Tests change and even delete the demo companies, so none shares its server with another.
beforeEach(() => {
  app = createDemoServer();
});

// The withdrawal test replaces Date; giving the real one back here also covers the case where that
// test fails halfway.
afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

test('an owner without a company founds one and works in it', async () => {
  const owner = await logIn(app, 'novo', '');
  const form = { nome_empresa: 'Pousada do Lago', cnpj: '90112233000155', segmento: 'hospedagem', rua: 'Rua A, 5' };
  const founded = await owner('POST', '/auth/onboarding/empresa-inicial', {
    ...form,
    estado_id: '43',
    cidade_id: '4309100',
  });
  expect(founded.body).toMatchObject({
    empresa: { nome: 'Pousada do Lago' },
    segmento: { rota_inicial: '/hospedagem' },
  });

  // The form had no numero and no names of places: 5 is taken out of 'Rua A, 5', and the ids 43
  // and 4309100 come back as RS and Gramado.
  expect((await owner('GET', '/empresa')).body).toEqual([
    expect.objectContaining({
      id: founded.body.empresa.id,
      endereco: 'Rua A, 5',
      numero: '5',
      cidade: 'Gramado',
      estado: 'RS',
    }),
  ]);
  // The same fourteen digits with punctuation still count as the same CNPJ, so the comparison must
  // not depend on how it is typed.
  const again = await owner('POST', '/auth/onboarding/empresa-inicial', { ...form, cnpj: '90.112.233/0001-55' });
  expect(again.body).toMatchObject({ erro: 'CNPJ_EM_USO' });
});

test('companies are changed by who may, and never change hands', async () => {
  const owner = await logIn(app, 'demo');
  const manager = await logIn(app, 'gerente');
  const cashier = await logIn(app, 'caixa');

  // The usuario_id sent along would hand the company to someone else. The save succeeds without
  // it, and the list that follows proves that the owner still has the company.
  const saved = await owner('PATCH', `/empresa/${bar}`, { telefone: '1932520000', usuario_id: 'outro' });
  expect(saved.body).toMatchObject({ id: bar, nome: 'Tamarindo Bar e Cozinha', telefone: '1932520000' });
  expect((await owner('GET', '/empresa')).body).toContainEqual(expect.objectContaining({ id: bar }));

  // Two different refusals: the manager belongs to this company but lacks the right to change it,
  // while the cashier is turned away from the company itself, even for reading.
  expect((await manager('PATCH', `/empresa/${bar}`, { nome: 'Outro' })).body.erro).toBe('PERMISSAO_NEGADA');
  expect((await manager('POST', '/empresa', { nome: 'Outra' })).body.erro).toBe('PERMISSAO_NEGADA');
  expect((await cashier('GET', `/empresa/${bar}`)).body.erro).toBe('EMPRESA_NAO_AUTORIZADA');

  // The manager's last company is made the one about to be deleted. The login afterwards must then
  // offer mercado alone and answer null, not the id of a company that is gone.
  await manager('POST', '/auth/salvar-ultima-empresa', { empresa_id: bar });
  expect((await owner('DELETE', `/empresa/${bar}`)).status).toBe(204);
  const login = { nome_usuario: 'gerente', senha: 'demo1234' };
  // Sent to the server directly, because the body of the login answer is what is examined here.
  const answer = (await app.inject({ method: 'POST', url: '/api/auth/login', payload: login })).json();
  expect(answer).toMatchObject({ empresas: [{ id: mercado }], ultima_empresa_id: null });
});

// A change of modo_caixa is refused while a register of the current mode is open. The first round
// meets the company's shared register, the second one that belongs to a person, which is why the
// two messages name different things to close.
test('whose register counts what changes only while all are closed', async () => {
  const owner = await logIn(app, 'demo');
  const manager = await logIn(app, 'gerente');
  const changeMode = (modo_caixa: string) => owner('PATCH', `/empresa/${mercado}`, { modo_caixa });
  await manager('POST', '/caixa/abertura', { valor: 100 });
  expect((await changeMode('colaborador')).body.mensagem).toMatch(/^Feche antes o caixa da empresa/);
  await manager('POST', '/caixa/fechamento', { valor: 100 });
  expect((await changeMode('colaborador')).status).toBe(200);
  await manager('POST', '/caixa/abertura', { valor: 100 });
  expect((await changeMode('empresa')).body.mensagem).toMatch(/^Feche antes o caixa de \w+/);
  await manager('POST', '/caixa/fechamento', { valor: 100 });
  expect((await changeMode('empresa')).status).toBe(200);

  await changeMode('colaborador');
  await manager('POST', '/caixa/abertura', { valor: 100 });
  // In the mode 'colaborador' an open register also keeps its holder from being removed, since it
  // has to be closed with that person's own login.
  const leave = () => owner('DELETE', `/colaboradores/${gerente}`);
  expect((await leave()).body.mensagem).toMatch(/^Feche antes o caixa de \w+.*, com o login dessa pessoa\./);
  // The manager's register is still open here. Blocking the manager is what lets the change of
  // mode through, otherwise the company would be stuck in this mode.
  await owner('PATCH', `/colaboradores/${gerente}`, { bloqueado: true });
  expect((await changeMode('empresa')).status, 'who is locked out can close none').toBe(200);
});

// The cashier gets the general right to edit the company plus the right of the sales rules tab. A
// late fee belongs to that tab and is saved; the same fee sent with a nome touches another tab
// too, and the whole save is refused. Business hours need a third right, which is not given.
test('the code of a tab allows the saves of that tab alone', async () => {
  const owner = await logIn(app, 'demo');
  const cashier = await logIn(app, 'caixa');
  const codes: { id: string; chave: string }[] = (await owner('GET', '/colaboradores/permissoes_disponiveis')).body;
  // Permissions are granted by id, so the ids of the two keys are first looked up in the list the
  // server offers.
  for (const { id, chave } of codes) {
    if (!['configuracoes:empresa', 'empresa:config_regras_vendas'].includes(chave)) continue;
    await owner('POST', `/colaboradores/${caixa}/permissoes`, { empresa_id: mercado, permissao_id: id });
  }

  expect((await cashier('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfce' })).status).toBe(200);
  expect((await cashier('PATCH', `/empresa/${mercado}`, { multa_percentual: 5 })).status).toBe(200);
  expect((await cashier('PATCH', `/empresa/${mercado}`, { multa_percentual: 5, nome: 'Outro' })).status).toBe(403);
  expect((await cashier('POST', '/empresa/horarios-funcionamento', { dia_semana: 'segunda' })).status).toBe(403);
});

test('business hours are kept one weekday at a time', async () => {
  const owner = await logIn(app, 'demo');
  // The leading space and the capital are deliberate: the day must be found as 'domingo' all the
  // same.
  const sunday = { dia_semana: ' Domingo', abertura: '09:00', fechamento: '12:00', fechado: false };
  const { id } = (await owner('POST', '/empresa/horarios-funcionamento', sunday)).body;
  const week = (await owner('GET', '/empresa/horarios-funcionamento')).body;
  // Still seven after the save, so Sunday's row was changed and no eighth was added. Sunday comes
  // last, at index 6.
  expect(week).toHaveLength(7);
  expect(week[6]).toMatchObject({ id, dia_semana: 'domingo', abertura: '09:00' });
  expect((await owner('GET', `/empresa/${mercado}`)).body.horarios_funcionamento).toEqual(week);
});

// The counter printer belongs to the station that saved it, while a kitchen printer on the network
// is seen by every station until one sets up its own. The values also change form on the way:
// '58mm' is read back as the number 58, and the port left out becomes 9100.
test('a station has its own printers and shares those on the network', async () => {
  const owner = await logIn(app, 'demo');
  const printers = async (station: string) => (await owner('GET', `/empresa/impressao?device_id=${station}`)).body;
  await owner('PATCH', '/empresa/impressao', {
    device_id: 'balcao-1',
    impressora_nome: 'Térmica',
    modo_conexao: 'sistema',
    largura_papel_mm: '58mm',
    modo_auto_impressao_venda: 'fiscal',
    impressora_cozinha_modo_conexao: 'rede',
    impressora_cozinha_host: '10.0.0.9',
    impressora_cozinha_auto_imprimir: true,
  });

  expect(await printers('balcao-1')).toMatchObject({
    balcao: { impressora_nome: 'Térmica', largura_papel_mm: 58, modo_auto_impressao_venda: 'fiscal' },
    cozinha: { modo_conexao: 'rede', host: '10.0.0.9', porta: 9100, auto_imprimir: true, device_id: '' },
    documentos: { id: null, largura_papel_mm: 210 },
    meta: { device_id: 'balcao-1', escopo: 'estacao' },
  });
  // The second station has saved nothing yet: no counter printer of its own, but the kitchen
  // printer of the network.
  expect(await printers('balcao-2')).toMatchObject({ balcao: { id: null }, cozinha: { host: '10.0.0.9' } });

  // A save that sets up no kitchen connection must not hide the shared printer from this station.
  await owner('PATCH', '/empresa/impressao', { device_id: 'balcao-2', impressora_cozinha_nome: '' });
  expect((await printers('balcao-2')).cozinha).toMatchObject({ host: '10.0.0.9' });
  // A printer on a local port takes the place of the shared one for balcao-2, and balcao-1 keeps
  // what it had.
  const own = { impressora_cozinha_modo_conexao: 'porta', impressora_cozinha_porta_dispositivo: 'COM3' };
  await owner('PATCH', '/empresa/impressao', { device_id: 'balcao-2', ...own });
  expect((await printers('balcao-2')).cozinha).toMatchObject({ porta_dispositivo: 'COM3' });
  expect((await printers('balcao-1')).cozinha).toMatchObject({ host: '10.0.0.9' });
});

test('a withdrawal leaves the balance at once and arrives a minute later', async () => {
  const owner = await logIn(app, 'demo');
  const balance = async () => (await owner('GET', '/empresa/carteira/resumo')).body;
  const [conta] = (await owner('GET', '/empresa/carteira/contas-bancarias')).body;
  const before = await balance();
  // Amounts are in centavos, so 50_000 is R$ 500,00. Without a second argument the money goes to
  // the first account on the list.
  const withdraw = (valor_centavos: number, conta_bancaria_id = conta.id) =>
    owner('POST', '/empresa/carteira/saques', { conta_bancaria_id, valor_centavos });

  // One centavo more than the balance is already too much, and 999 falls just below the minimum.
  expect((await withdraw(before.saldo_disponivel_centavos + 1)).body.erro).toBe('SALDO_INSUFICIENTE');
  expect((await withdraw(999)).body.erro).toBe('VALOR_ABAIXO_DO_MINIMO');
  const foreign = { tipo_destino: 'pix', chave_pix: 'alguem@exemplo.com.br' };
  // The account with a foreign Pix key is still stored and has an id, but can't receive. The id
  // matters here: were it undefined, withdraw would fall back on conta.id and the test would try
  // the wrong account.
  const refused = (await owner('POST', '/empresa/carteira/contas-bancarias', foreign)).body;
  expect((await withdraw(1000, refused.id)).body.erro).toBe('CONTA_INVALIDA');

  await withdraw(50_000);
  expect(await balance()).toMatchObject({
    saldo_disponivel_centavos: before.saldo_disponivel_centavos - 50_000,
    saldo_em_saque_centavos: 50_000,
  });
  // Only Date is replaced, so the server's real timers keep running. Nothing fires in the skipped
  // minute, which means the withdrawal must count as finished from the clock at the time of
  // reading.
  vi.useFakeTimers({ now: Date.now() + 60_000, toFake: ['Date'] });
  expect((await balance()).saldo_sacado_centavos).toBe(before.saldo_sacado_centavos + 50_000);
  expect((await owner('GET', '/empresa/carteira/saques')).body[0]).toMatchObject({
    valor_centavos: 50_000,
    status: 'concluido',
    conta_bancaria: { chave_pix: 'contato@tresipes.exemplo.com.br' },
  });
});
