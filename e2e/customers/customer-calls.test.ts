import { mercado } from '../../server/demo/empresas.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';

declare const tested: typeof import('../../testing/pages/customer-calls-page.tsx');

test.beforeEach(async ({ page }) => {
  await page.goto('/api/health');
  await loadInPage(page, 'customer-calls-page.tsx');
  await page.evaluate((companyId) => {
    localStorage.setItem('companyId', companyId);
    return tested.loginWithOfflineFallback('demo', 'demo1234').then(() => undefined);
  }, mercado);
});

test('a customer is registered, changed, found and deleted', async ({ page }) => {
  const seen = await page.evaluate(async () => {
    const { id } = await tested.criarCliente({ nome: 'Lia Sampaio', cpf: '', limite_devedor: 250 });
    const changed = await tested.editarCliente(id, { nome: 'Lia Sampaio Reis', limite_devedor: 300 });
    await tested.apiClient.post('/caixa/abertura', { valor: 100 });
    await tested.carregarCredito(id, { tipo: 'entrada', amount: '12.50', paymentMethod: 'dinheiro' });
    const found = await tested.listarClientesPaginado({ search: 'sampaio', page: 1, somenteComCredito: true });
    const address = { endereco: 'Rua das Acácias', numero: '12', principal: true, cidade: 'Campinas', estado: 'SP' };
    const blank = { complemento: null, ponto_referencia: null, bairro: null, cep: null };
    const [stored] = await tested.criarEnderecoCliente(id, { ...address, ...blank });
    const left = await tested.removerEnderecoCliente(id, String(stored?.id));
    const read = await tested.buscarClientePorId(id);
    await tested.excluirCliente(id);
    return {
      changed: [changed.nome, changed.limite_devedor, changed.cpf],
      found: found.data.map(({ nome, saldo_credito_centavos }) => [nome, saldo_credito_centavos]),
      address: stored?.endereco,
      left,
      read: read.saldo_credito,
      gone: await tested.listarClientes('sampaio'),
    };
  });
  expect(seen).toEqual({
    changed: ['Lia Sampaio Reis', 300, null],
    found: [['Lia Sampaio Reis', 1250]],
    address: 'Rua das Acácias',
    left: [],
    read: 12.5,
    gone: [],
  });
});

test('the public services fill in an address and a company', async ({ page }) => {
  const seen = await page.evaluate(async () => ({
    address: await tested.lookupCep('01310-101'),
    town: await tested.lookupCep('97200000'),
    company: await tested.lookupCnpj('90.410.827/0001-66'),
    unknown: await tested.lookupCep('00000000').catch((error: Error) => error.message),
  }));
  expect(seen).toMatchObject({
    address: { cep: '01310101', cidade: 'São Paulo', estado: 'SP', bairro: 'Centro' },
    town: { endereco: '', estado: 'RS' },
    company: { cnpj: '90.410.827/0001-66', uf: 'SP', inscricao_estadual: null },
    unknown: 'CEP não encontrado.',
  });
});

test('a new member of staff gets rights, hours and a salary, and can log in', async ({ page, server }) => {
  const seen = await page.evaluate(
    async ({ companyId, picture }) => {
      const form = { nome: 'Davi Rocha', email: 'davi@exemplo.com.br', senha: 'Amora2026!' };
      const { id } = await tested.criarColaborador(form);
      const member = await tested.atualizarColaborador(id, { url_imagem_perfil: picture });
      const sells = (await tested.listarPermissoesDisponiveis()).find(({ descricao }) => descricao === 'Vender');
      await tested.adicionarPermissao(id, companyId, String(sells?.id));
      await tested.salvarHorariosTrabalhoColaborador(id, [
        {
          dia_semana: 'segunda',
          ativo: true,
          entrada: '08:00',
          saida: '17:00',
          intervalo_inicio: '',
          intervalo_fim: '',
        },
      ]);
      const [hours] = await tested.listarHorariosTrabalhoColaborador(id);
      const grants = await tested.listarPermissoesDoColaborador(id);
      const { usuario } = await tested.loginWithOfflineFallback('davi@exemplo.com.br', 'Amora2026!');
      return {
        picture: member.url_imagem_perfil,
        grants: grants.length,
        starts: hours?.entrada,
        login: usuario.nome,
        refused: await tested.excluirColaborador(id).catch((error) => error.response.data.erro),
      };
    },
    { companyId: mercado, picture: `${server}/api/uploads/colaborador/1.png` },
  );
  expect(seen).toEqual({
    picture: `${server}/api/uploads/colaborador/1.png`,
    grants: 1,
    starts: '08:00',
    login: 'Davi',
    refused: 'PERMISSAO_NEGADA',
  });
});

test('an id from outside stays one part of the path', async ({ page }) => {
  const request = page.waitForRequest(/clientes/);
  await page.evaluate(() => tested.excluirCliente('../empresa/1').catch(() => undefined));
  expect(new URL((await request).url()).pathname).toBe('/api/clientes/..%2Fempresa%2F1');
});

test('all screens share one question for the signed-in user', async ({ page }) => {
  let asked = 0;
  await page.route('**/api/auth/user', (route) => {
    asked += 1;
    return route.continue();
  });
  await page.evaluate(() => tested.showUser());
  await expect(page.getByText('Helena entrou')).toHaveCount(2);
  await page.getByRole('button').click();
  await expect(page.getByText('Helena entrou')).toHaveCount(3);
  expect(asked).toBe(1);
});

test('the stored login stands in for a user that the server does not tell', async ({ page }) => {
  let asked = 0;
  await page.route('**/api/auth/user', (route) => {
    asked += 1;
    return route.fulfill({ status: 500, json: {} });
  });
  await page.evaluate(() => tested.showUser());
  await expect(page.getByText('Helena entrou sem resposta')).toHaveCount(2);
  await page.getByRole('button').click();
  await expect(page.getByText('Helena entrou sem resposta')).toHaveCount(3);
  expect(asked).toBe(1);
});
