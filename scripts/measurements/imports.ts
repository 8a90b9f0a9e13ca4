import { productName, startLargeShop } from './frame/large-shop.ts';
import { report, timesOf } from './frame/report.ts';
import { openStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// A supplier's note of 200 lines: half are known by a barcode beyond the first page, half are new.
const LINES = 200;
const REVIEW_LIMIT = 3000;
const KEY_LIMIT = 100;

const shop = await startLargeShop();
const page = await openStation(shop);
await page.getByRole('link', { name: 'Produtos' }).click();
await page.getByRole('button', { name: 'Importar XML' }).click();
await page.getByRole('button', { name: 'Importar arquivo XML' }).click();

const cards = { selector: '[role=dialog] article', count: LINES };
const note = { name: 'nota.xml', mimeType: 'text/xml', buffer: Buffer.from(noteOf(shop.codes.slice(0, LINES))) };
const reading = await timesOf(async () => {
  await page.locator('[type=file]').setInputFiles(note);
  await page.locator(cards.selector).first().waitFor();
});
report('Do arquivo de 200 linhas à revisão', reading, REVIEW_LIMIT);

const keys: number[] = [];
await page
  .locator(cards.selector)
  .nth(LINES - 1)
  .locator('input')
  .last()
  .click();
for (const digit of '1234567') keys.push(await timeUntilShown(page, cards, () => page.keyboard.press(digit)));
report('De uma tecla no preço ao cartão', keys, KEY_LIMIT);

function noteOf(codes: string[]): string {
  const lines = codes.map((code, place) => {
    const [ean, name] = place % 2 ? [code, productName(code)] : [`1${code}`, `Novidade ${place}`];
    return `<det><prod><cEAN>${ean}</cEAN><xProd>${name}</xProd><qCom>6</qCom><vUnCom>2.5</vUnCom></prod></det>`;
  });
  return `<NFe>${lines.join('')}</NFe>`;
}
