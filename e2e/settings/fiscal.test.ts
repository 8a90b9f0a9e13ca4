/*
 * Goes through the fiscal setup wizard from first use to an issued note, and then checks what
 * limited staff can do with an existing setup. The first test enters series, certificate, CSC and
 * service data, makes a sale, and reopens the wizard for service notes to find the same data. The
 * second prepares everything through the API, so that it can concentrate on a failed read and on
 * an unfinished CSC. Stored values are read back with the owner's rights.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scan, wakeCounter } from '../../testing/browser/counter.ts';
import { declineConsumer, payByPix, rice } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { letCashierConfigure } from '../../testing/browser/permissions.ts';
import { testCertificate } from '../../testing/test-certificate.ts';

const FISCAL_TAB = 'configuracoes/empresa?aba=nfe';
const CSC = 'a5f3c1d2-0b7e-4c11-9a55-3e2f6d8b7c90';

test('a first use leads to notes of the chosen series, and the service wizard finds the same data', async ({
  page,
  server,
}) => {
  const owner = await apiAs('demo', server);
  // The register has to be open because the test later makes a sale at the counter.
  await openAs(page, 'demo', { registerOpen: true, path: 'configuracoes/empresa?aba=regras-vendas' });
  await button(page, /^NFC-e/).click();
  await button(page, /^NFS-e/).click();
  // The fiscal tab depends on the saved types of note, so the rules are saved before it is opened.
  await button(page, 'Salvar regras de venda').click();
  await page.getByRole('tab', { name: 'Configurar Fiscal' }).click();

  // This series is followed to the end: the note issued for the sale must carry it.
  await page.getByRole('textbox', { name: 'Série', exact: true }).fill('7');
  // The second click must not carry the wizard past the certificate step.
  await button(page, 'Salvar e Continuar').dblclick();
  await page.locator('input[type=file]').setInputFiles(testCertificate.path);
  // A wrong password comes first. The file is not chosen again afterwards, so the form must keep
  // it after the refusal.
  await page.getByLabel('Senha do Certificado').fill('errada');
  await button(page, 'Enviar Certificado').click();
  await expect(page.getByText('Senha do certificado incorreta.')).toBeVisible();
  await page.getByLabel('Senha do Certificado').fill(testCertificate.password);
  await page.keyboard.press('Enter');
  // The last digit of the day is left open, so the check holds for any date from the 1st to the
  // 9th.
  await expect(page.getByText(/Válido até: 0\d de abril de 2076/)).toBeVisible();
  await button(page, 'Próximo').click();

  await page.getByLabel('ID do CSC').fill('1');
  // The leading space imitates a pasted code, and must not stop the wizard.
  await page.getByLabel('Código CSC').fill(` ${CSC}`);
  await button(page, 'Próximo').click();

  await page.getByLabel('Inscrição Municipal').fill('12.345');
  await page.getByLabel('Alíquota ISS').fill('2,9');
  // Clearing leaves the focus in the field, which is why the typing that follows needs no locator.
  await page.getByLabel('Série DPS').clear();
  await page.keyboard.type('7');
  await button(page, 'Finalizar Configuração NFS-e').click();
  // Without a default service the wizard refuses to finish. Choosing one is the only thing changed
  // before the second try succeeds.
  await expect(page.getByText('Código inválido')).toBeVisible();
  await page.getByLabel('Serviço padrão').click();
  await page.getByRole('option').first().click();
  await button(page, 'Finalizar Configuração NFS-e').click();
  await expect(page.getByText('NFS-e configurada. Você já pode emitir.')).toBeVisible();
  await expect(page.getByText('100% concluído')).toBeVisible();
  await button(page, 'Testar Agora').press('Enter');
  await expect(page.getByRole('dialog').getByRole('img', { name: 'Sucesso' })).toHaveCount(4);

  await page.goto('');
  await page.getByRole('link', { name: 'Vender' }).first().click();
  await wakeCounter(page);
  await scan(page, rice);
  await payByPix(page);
  await (await declineConsumer(page)).press('n');
  await expect(page.getByRole('dialog', { name: 'NFC-e Autorizada!' })).toBeVisible();
  // The search must list the new sale first, as its id leads to the note that is checked next.
  const [sale] = await owner<[VendaBusca]>('GET', '/vendas/search');
  expect(await owner('GET', `/fiscal/nfce/venda/${sale.id}`)).toMatchObject({ nota: { serie: '7' } });

  // Switches the company to service notes, so that the wizard starts over with data entered for
  // the other type.
  await owner('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfse', emite_nfse_venda_mista: false });
  await page.goto(FISCAL_TAB);
  await expect(page.getByText('100% configurado')).toBeVisible();
  // Nothing was changed, so nothing is sent.
  await page.route('**/api/fiscal', (route) =>
    route.request().method() === 'POST' ? route.abort() : route.fallback(),
  );
  // Sending would be aborted by the route above, while reads pass. Reaching the certificate step
  // therefore shows that this one did without a POST.
  await button(page, 'Salvar e Continuar').click();
  await expect(page.getByText('Certificado Digital Instalado')).toBeVisible();
  await button(page, 'Próximo').click();
  // The values come back in the form they were stored in: "12.345" without its point, and "2,9" as
  // "2.90".
  await expect(page.getByLabel('Inscrição Municipal')).toHaveValue('12345');
  await expect(page.getByLabel('Alíquota ISS')).toHaveValue('2.90');
  await expect(page.getByLabel('Série DPS')).toHaveValue('7');
});

test('staff with the fiscal code alone save nothing before the read, and never a half-typed CSC', async ({
  page,
  server,
}) => {
  const owner = await apiAs('demo', server);
  await owner('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfce' });
  // Gives the setup values that differ from a blank form, so that an overwrite would show in the
  // final comparison.
  await owner('POST', '/fiscal', { ambiente: 'producao', serie_nfce_reserva: '2', csc_id: '1', csc_codigo: CSC });
  const certificado_base64 = readFileSync(testCertificate.path, 'base64');
  // With the certificate in place as well, the test can walk through the steps without uploading
  // anything.
  await owner('POST', '/fiscal/certificado', { certificado_base64, senha: testCertificate.password });
  await letCashierConfigure(owner, 'empresa:config_nfe');

  await page.route('**/api/fiscal', (route) => route.fulfill({ status: 400, json: {} }));
  await openAs(page, 'caixa', { company: mercado, path: FISCAL_TAB });
  await expect(page.getByText('Erro ao carregar')).toBeVisible();
  await expect(button(page, /Continuar/)).toBeHidden();
  await page.unrouteAll();
  await button(page, 'Tentar Novamente').click();
  // Seeing the stored environment proves that the form was filled from the server before anything
  // can be saved.
  await expect(page.getByLabel('Ambiente de Emissão')).toContainText('Produção');

  // The anchor makes sure that the button reads "Continuar" and not "Salvar e Continuar".
  await button(page, /^Continuar/).click();
  await button(page, 'Próximo').click();
  await button(page, 'Alterar Código CSC').click();
  await page.getByLabel('ID do CSC').fill('2');
  // Three characters are not a complete code, so finishing is blocked, but the wizard still holds
  // the changed id and the fragment.
  await page.getByLabel('Código CSC').fill('b7e');
  await expect(button(page, 'Finalizar Configuração')).toBeDisabled();
  await button(page, 'Voltar').press('Enter');
  await button(page, 'Voltar').press('Enter');
  // Going back and saving the first step must send the cleared series without the half-typed CSC.
  // The stored csc_id therefore stays "1", although "2" was typed.
  await page.getByLabel('Série Reserva').clear();
  await button(page, 'Salvar e Continuar').click();
  await expect(page.getByText('Dados fiscais salvos com sucesso')).toBeVisible();
  expect(await owner('GET', '/fiscal')).toMatchObject({ ambiente: 'producao', serie_nfce_reserva: '', csc_id: '1' });
});

/**
 * A string matches part of a name here, regardless of case. A click fails if several buttons
 * match, so names that are part of others need an anchored expression.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
