import { ean13 } from '../../server/demo/ean13.ts';
import { oficina } from '../../server/demo/empresas.ts';
import type { OrdemServico, OrdemServicoListaPaginada } from '../../src/renderer/quotes/ordem-servico-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scan } from '../../testing/browser/counter.ts';
import { pickCustomer } from '../../testing/browser/counter-flows.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { compose, press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a service order whose answer is lost is opened once, and an edit empties what was emptied', async ({
  page,
  server,
}) => {
  const ask = await apiAs('demo', server, oficina);
  const orders = async () => (await ask<OrdemServicoListaPaginada>('GET', '/ordens-servico?page=1&limit=30')).data;
  const { length: before } = await orders();
  await openAs(page, 'demo', { company: oficina, path: 'ordens-servico' });
  await page.getByRole('button', { name: 'Nova Ordem' }).click();

  await page.getByRole('button', { name: 'Buscar cliente' }).click();
  await pickCustomer(page, 'Caio');
  await page.getByRole('radio', { name: 'Urgente' }).click();
  const vehicle = page.getByRole('button', { name: 'Dados do veículo' });
  await vehicle.focus();
  await page.keyboard.type('Caravela prata');
  await expect(vehicle, 'the blank of a text for the next field presses nothing').toHaveAttribute(
    'aria-expanded',
    'false',
  );
  await vehicle.click();
  await page.getByLabel('Modelo').fill('Caravela 1.6');
  await page.getByLabel('Placa').focus();
  await compose(page, 'bra2e19xyz');

  await page.getByRole('button', { name: 'Produto', exact: true }).click();
  const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
  await expect(picker.getByRole('option').first()).toBeVisible();
  await page.keyboard.type('Vela de Ignição');
  await expect(picker.getByRole('option')).toHaveCount(1);
  await press(page, 'Enter');
  await expect(page.getByRole('button', { name: 'Adicionar (Enter)' })).toBeFocused();
  await press(page, 'Enter');
  await expect(page.getByRole('dialog', { name: 'Vela de Ignição' }).getByLabel('Quantidade')).toBeFocused();
  // The next part's barcode is no quantity of this one.
  await scan(page, ean13(4000));
  await page.keyboard.type('4\n\n1,33\n');
  await expect(picker).toBeVisible();
  await press(page, 'Escape');
  for (const label of ['Quantidade: Vela de Ignição', /^Prazo de Entrega/]) {
    await page.getByLabel(label).focus();
    await scan(page, ean13(4000));
    await expect(page.getByRole('dialog', { name: 'Confirmar produto' })).toContainText('Filtro de Óleo');
    await press(page, 'Escape', 'Escape');
  }
  await page.getByRole('button', { name: 'Serviço', exact: true }).click();
  await page.getByRole('option', { name: 'Troca de óleo' }).click();
  await page.getByLabel('Desconto geral', { exact: true }).fill('10');

  // The server takes the first try, but the page gets no answer.
  await page.route('**/api/ordens-servico', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  const save = page.getByRole('button', { name: 'Criar OS' });
  await save.click();
  await expect(page.getByText('Não conseguimos conectar ao servidor.')).toBeVisible();
  await doubleClick(save);
  await expect(page.getByText('Ordem de Serviço salva com sucesso!')).toBeVisible();

  const [opened, ...others] = await orders();
  expect(others).toHaveLength(before);
  const { id } = opened as OrdemServico;
  const read = () => ask<OrdemServico>('GET', `/ordens-servico/${id}`);
  const order = await read();
  // 114,28 + 60,00 less a tenth.
  expect(order).toMatchObject({
    prioridade: 'urgente',
    veiculo_nome: 'Caravela 1.6',
    veiculo_placa: 'BRA2E19X',
    desconto_geral_centavos: 1743,
    valor_total_centavos: 15685,
    itens: [{ quantidade: 4, desconto_centavos: 532 }, { servico_id: expect.any(String) }],
  });

  await ask('PATCH', `/ordens-servico/${id}`, { status: 'andamento' });
  await page.goto(`ordens-servico/criar?editar=${id}`);
  await expect(page.getByLabel('Modelo')).toHaveValue('Caravela 1.6');
  await page.getByLabel('Placa').clear();
  // Renamed, but not confirmed.
  const descricao = 'Troca de óleo e de filtro';
  await page.getByRole('button', { name: 'Editar descrição: Troca de óleo' }).click();
  await page.getByLabel('Descrição', { exact: true }).fill(descricao);
  await page.getByRole('button', { name: 'Atualizar OS' }).click();
  await expect(page.getByText('Ordem de Serviço salva com sucesso!')).toBeVisible();
  const { itens, valor_total_centavos } = order;
  const lines = itens?.map(({ id: _, ...line }) => (line.servico_id ? { ...line, descricao } : line));
  expect(await read()).toMatchObject({
    status: 'andamento',
    veiculo_placa: null,
    valor_total_centavos,
    itens: lines,
  });
});
