import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import type { PreparationTicket } from '../../comandas/preparo-record.ts';
import { printContextFor } from '../print-context.ts';
import { buildPreparationTicketHtml, splitTicketObservations } from './preparation-ticket.ts';
import { printPreparationTicket } from './preparation-ticket-printing.ts';

const suco: Partial<PreparationTicket> = { origem: 'comanda', destino: 'Bar ', descricao: 'Suco <1 l>' };
const line = { descricao: 'Chá', quantidade: 2, observacoes: null };
let sent: unknown[];
beforeEach(() => {
  const rede = { modo_conexao: 'rede', host: '10.0.0.9', quantidade_vias_cupom: 2 };
  sent = answerCalls({ bar: rede, cozinha: { ...rede, modo_conexao: 'sistema', impressora_nome: 'Cozinha' } });
});
afterEach(() => vi.unstubAllGlobals());

test('chosen options come before the notes', () => {
  expect(splitTicketObservations('sem gelo | +limão, +açúcar || troca +1, ok')).toEqual([
    '+limão, +açúcar',
    'OBS: sem gelo',
    'OBS: troca +1, ok',
  ]);
  expect(splitTicketObservations(null)).toEqual([]);
});

test.each<[Partial<PreparationTicket>, string]>([
  [
    { comanda_numero: 12, observacoes: '<i>frio' },
    'BAR COMANDA #12 MESA -- SOLICITADO -- OPERADOR --- 1x Suco &lt;1 l&gt; OBS: &lt;i&gt;frio',
  ],
  [
    { agrupador_origem: 'Comanda #9', mesa_numero_snapshot: '7', lancado_por_nome: 'Ana', tempo_preparo_minutos: 15 },
    'BAR COMANDA #9 MESA 7 SOLICITADO -- TEMPO 15 min GARÇOM Ana 1x Suco &lt;1 l&gt;',
  ],
  [
    { comanda_id: '0a1b2c3d-4e5f', categoria_nome: 'Sucos', itens: [{ ...line, quantidade: 0.5 }, line] },
    'BAR · SUCOS COMANDA #0a1b2c3d MESA -- SOLICITADO -- OPERADOR --- 0,5x Chá 2x Chá',
  ],
  [
    { origem: 'delivery', numero_pedido: 43, cliente_nome_snapshot: 'Rui', quantidade: 2 },
    'BAR DELIVERY PEDIDO #43 CLIENTE Rui SOLICITADO -- OPERADOR --- 2x Suco &lt;1 l&gt;',
  ],
])('what the station reads: %o', (fields, text) => {
  const page = buildPreparationTicketHtml({ ...suco, ...fields }, printContextFor({}, undefined));
  expect(ticketText(page)).toBe(`TOLVARIN ORDEM DE PREPARO ${text}`);
});

test('printers that cut get the copies asked for, the others find them in the page', async () => {
  const imprimirSilencioso = vi.fn(async (_request: { html: string; copies?: number }) => ({ ok: true }));
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso });
  expect(await printPreparationTicket(suco)).toBe(true);
  expect(await printPreparationTicket({ ...suco, destino: undefined })).toBe(true);
  const copies = imprimirSilencioso.mock.calls.map(([request]) => [
    request.copies,
    request.html.match(/class="ticket"/g)?.length,
  ]);
  expect(copies).toEqual([
    [2, 1],
    [1, 2],
  ]);
  const before = sent.length;
  expect(await printPreparationTicket({ destino: 'bar' })).toBe(false);
  expect(sent).toHaveLength(before);
});

function ticketText(page: string): string {
  const ticket = /<main[^>]*>([\s\S]*)<\/main>/.exec(page)?.[1] ?? '';
  return ticket.replace(/(<[^>]*>|\s)+/g, ' ').trim();
}
