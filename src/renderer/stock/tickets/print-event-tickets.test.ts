import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import { printEventTickets } from './print-event-tickets.ts';

afterEach(() => vi.unstubAllGlobals());

test('after a failure the tickets go on from the one that the printer refused', async () => {
  answerCalls({ balcao: { modo_conexao: 'sistema', impressora_nome: 'Térmica' } });
  const isTaken = [true, true, false, true, true];
  const printed: string[] = [];
  const imprimirSilencioso = async ({ html }: { html: string }) => {
    const ok = isTaken.shift() ?? false;
    if (ok) printed.push(...(html.match(/Pastel|Suco/g) ?? []));
    return { ok };
  };
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso });

  const product = { preco: 8, preco_final: 8 };
  const lines = [
    { produto: { ...product, id: 'p', nome: 'Pastel' }, quantidade: 3 },
    { produto: { ...product, id: 's', nome: 'Suco' }, quantidade: 1 },
  ];
  let count = 0;
  const press = () =>
    printEventTickets(lines, count, (sum) => {
      count = sum;
    });
  expect([(await press()).ok, count]).toEqual([false, 2]);
  expect([(await press()).ok, count]).toEqual([true, 4]);
  expect(printed).toEqual(['Pastel', 'Pastel', 'Pastel', 'Suco']);
});
