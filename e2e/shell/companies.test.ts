import type { Page } from '@playwright/test';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a company is edited with only what was changed, and its logo stands on white', async ({ page }) => {
  await openAs(page, 'demo', { path: 'empresa' });
  await page.getByRole('searchbox').fill(' TAMARINDO');
  const card = page.getByRole('article');
  await card.getByRole('button', { name: 'Editar' }).press('Enter');

  const form = page.getByRole('dialog', { name: 'Editar Empresa' });
  await form.locator('[type=file]').setInputFiles(await transparentPicture(page, 3200, 800));
  await form.getByLabel('Estado').click();
  await page.getByRole('option', { name: 'MG - Minas Gerais' }).click();
  await form.getByRole('button', { name: 'Atualizar Empresa' }).click();
  await expect(form.getByText('Cidade e obrigatoria')).toBeVisible();
  const news = page.getByRole('listitem').filter({ hasText: 'Preencha os campos' });
  const roomBelowNews = async () => ((await form.boundingBox())?.y ?? 0) - bottomOf(await news.boundingBox());
  await expect.poll(roomBelowNews, 'the news cover nothing of the form').toBeGreaterThanOrEqual(0);
  await expect(form.getByLabel('Cidade')).toBeFocused();
  await page.keyboard.type('horizonte');
  await expect(page.getByRole('option')).toHaveText(['Belo Horizonte']);
  await page.keyboard.press('Enter');

  const saving = page.waitForRequest((request) => request.method() === 'PATCH');
  await form.getByRole('button', { name: 'Atualizar Empresa' }).click();
  const sent = (await saving).postDataJSON();
  expect(Object.keys(sent).toSorted()).toEqual(['cidade_id', 'estado_id', 'url_logo']);
  expect(sent.url_logo).toMatch(/^\/.*\.jpg$/);
  await expect(card).toContainText(/Belo Horizonte - /);
  expect(await card.getByRole('img').evaluate(sizeAndFirstPixel)).toEqual([1600, 400, 255, 255, 255, 255]);

  await card.getByRole('button', { name: 'Excluir' }).click();
  await page.getByRole('alertdialog', { name: 'Confirmar exclusão' }).getByRole('button', { name: 'Excluir' }).click();
  await expect(page.getByText('Nenhuma empresa cadastrada')).toBeVisible();
});

const bottomOf = (box: { y: number; height: number } | null) => (box ? box.y + box.height : Number.POSITIVE_INFINITY);

async function transparentPicture(page: Page, width: number, height: number) {
  const address = await page.evaluate((size) => Object.assign(document.createElement('canvas'), size).toDataURL(), {
    width,
    height,
  });
  return { name: 'logo.png', mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1] ?? '', 'base64') };
}

async function sizeAndFirstPixel(picture: HTMLImageElement): Promise<number[]> {
  await picture.decode();
  const pen = document.createElement('canvas').getContext('2d');
  pen?.drawImage(picture, 0, 0);
  return [picture.naturalWidth, picture.naturalHeight, ...(pen?.getImageData(0, 0, 1, 1).data ?? [])];
}
