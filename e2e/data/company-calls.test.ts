import { mercado } from '../../server/demo/empresas.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';

declare const tested: typeof import('../../testing/pages/company-calls-page.ts');

test.beforeEach(async ({ page, server }) => {
  await page.goto(`${server}/api/health`);
  await loadInPage(page, 'company-calls-page.ts');
  await page.evaluate((companyId) => {
    localStorage.setItem('companyId', companyId);
    return tested.loginWithOfflineFallback('demo', 'demo1234').then(() => undefined);
  }, mercado);
});

test("a company's logo is stored by its path and shown by its address", async ({ page, server }) => {
  const seen = await page.evaluate(async () => {
    const form = new FormData();
    form.set('imagem', new File([new Uint8Array([137, 80, 78, 71])], 'logo.png', { type: 'image/png' }));
    const { url } = (await tested.apiClient.post('/uploads/imagem?tipo=empresa', form)).data;

    const { id } = await tested.buscarEmpresaAtual();
    const saved = await tested.editarEmpresa(id, { url_logo: location.origin + url });
    const stored = (await tested.apiClient.get(`/empresa/${id}`)).data.url_logo;
    const picture = await fetch(String(saved.url_logo));
    return { url, stored, shown: saved.url_logo, size: (await picture.arrayBuffer()).byteLength };
  });
  expect(seen).toMatchObject({ stored: seen.url, shown: server + seen.url, size: 4 });
});

test('the current company is the chosen one, else the first', async ({ page }) => {
  const current = (companyId: string) =>
    page.evaluate(async (id) => {
      localStorage.setItem('companyId', id);
      return (await tested.buscarEmpresaAtual()).id;
    }, companyId);
  const [first, second] = await page.evaluate(async () => (await tested.listarEmpresas()).map(({ id }) => id));
  expect([await current(String(second)), await current('vendida')]).toEqual([second, first]);
});

test('settings of a company go to the server and come back', async ({ page }) => {
  const saved = await page.evaluate(async () => {
    const station = tested.getStationId();
    await tested.salvarConfigImpressao({ device_id: 'outra', modo_conexao: 'sistema', impressora_nome: 'Térmica' });
    const printers = await tested.buscarConfigImpressao();

    const week = (await tested.listarHorariosFuncionamento()).toReversed();
    const days = await tested.salvarHorariosFuncionamento(week.map((day) => ({ ...day, fechamento: '21:00' })));

    const forms = await tested.listarTodasFormasPagamento();
    const pix = String(forms.find(({ codigo }) => codigo === 'pix')?.id);
    await tested.desativarFormaPagamento(pix);
    const left = await tested.listarFormasPagamento();

    await tested.atualizarTipoCupom('nfce', false);
    return {
      isOwnPrinter: printers.balcao?.device_id === station && printers.balcao.impressora_nome === 'Térmica',
      days: days.map(({ dia_semana, fechamento }) => `${dia_semana} ${fechamento}`),
      pixIsLeft: left.some(({ id }) => id === pix),
      tipoCupom: (await tested.buscarEmpresaAtual()).tipo_cupom,
    };
  });
  expect(saved).toMatchObject({ isOwnPrinter: true, pixIsLeft: false, tipoCupom: 'nfce' });
  expect(saved.days).toHaveLength(7);
  expect(saved.days[0]).toBe('domingo 21:00');
});

test('a withdrawal goes to a payout account', async ({ page }) => {
  const latest = await page.evaluate(async () => {
    const conta = await tested.criarContaBancaria({
      tipo_destino: 'transferencia_bancaria',
      banco_codigo: '1',
      banco_nome: 'Banco do Centro',
      agencia: '1234',
      conta_com_digito: '567890',
      tipo_conta: 'corrente',
      mesma_titularidade: true,
      nome_destinatario: 'Mercado Três Ipês',
      cpf_cnpj_destinatario: '90410827000166',
      chave_pix: '',
    });
    const { saldo_disponivel_centavos } = await tested.sincronizarResumoCarteira();
    await tested.solicitarSaque({ conta_bancaria_id: conta.id, valor_centavos: saldo_disponivel_centavos });
    const { saldo_disponivel_centavos: left } = await tested.buscarResumoCarteira();
    await tested.excluirContaBancaria(conta.id);
    return { left, banco: (await tested.listarSaques())[0]?.conta_bancaria?.banco_nome };
  });
  expect(latest).toEqual({ left: 0, banco: 'Banco do Centro' });
});
