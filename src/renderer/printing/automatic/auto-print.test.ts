/*
 * Runs the automatic printing of orders, items and batches against a stubbed server and desktop
 * printer, and checks what is posted and printed. Each test picks one answer for the server;
 * `desktopStation` makes the page look like a desktop station, and without it the page is a plain
 * browser. `posted` then narrows the recorded calls to those with a body, which are the
 * reservations and the log entries.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import type { PreparationBatch, PreparationBatchLine, PreparationTicket } from '../../comandas/preparo-record.ts';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';
import { autoPrintDeliveryOrder } from './auto-print-delivery-order.ts';
import { autoPrintPreparationBatch, splitPreparationBatch } from './auto-print-preparation-batch.ts';
import { autoPrintPreparationItem } from './auto-print-preparation-item.ts';

// Takes the desktop stub away, or the browser test would find a printer.
afterEach(() => vi.unstubAllGlobals());

const printer = { modo_conexao: 'sistema', impressora_nome: 'Térmica', auto_imprimir: true };
/**
 * One object answers the settings, status and reservation calls alike; each caller reads the
 * fields it knows.
 */
const granted = { delivery: printer, cozinha: printer, reservado: true, ja_impresso: false, historico: { id: 'r1' } };
const path = '/itens-preparo/impressao-documentos';

const item = {
  id: 'u1',
  origem: 'comanda',
  destino: 'cozinha',
  descricao: 'Prato',
  status_preparo: 'pendente',
} as PreparationTicket;
const pedido = { id: 'p1', numero_pedido: 7, itens: [] } as unknown as DeliveryOrder;
/**
 * The category's id also serves as its name. Without one, the line belongs to no category.
 */
const line = (descricao: string, categoria_id: string | null = null) =>
  ({ descricao, categoria_id, categoria_nome_snapshot: categoria_id, quantidade: 1 }) as PreparationBatchLine;
/**
 * "Prato" comes twice with other lines between, so grouping has to work on lines that aren't
 * neighbours.
 */
const batch = {
  lote_pedido_id: 'l1',
  destino: 'cozinha',
  comanda_id: 'c1',
  itens: [line('Prato', 'A'), line('Caldo', 'A'), line('Suco'), line('Prato', 'A')],
} as PreparationBatch;

test('an order is reserved, printed and logged', async () => {
  const { sent } = desktopStation(granted);
  expect(await autoPrintDeliveryOrder(pedido)).toBe(true);
  const document = { tipo_origem: 'delivery', tipo_documento: 'pedido_delivery', origem_id: 'p1', quantidade_vias: 1 };
  const payload_snapshot = { chave_grupo: 'p1', pedido_id: 'p1', numero_pedido: 7, cliente_nome: null };
  // The reservation comes before the log entry, which carries the id that the reservation
  // returned.
  expect(posted(sent)).toEqual([
    [`POST ${path}/auto-reservar`, { ...document, chave_grupo: 'p1', payload_snapshot }],
    [
      `POST ${path}/historico`,
      { ...document, reserva_id: 'r1', tipo_impressao: 'auto', vias_impressas: 1, status: 'sucesso', payload_snapshot },
    ],
  ]);
});

test('what another station prints stays unprinted here', async () => {
  const { sent, print } = desktopStation({ ...granted, reservado: false });
  const answers = [
    await autoPrintDeliveryOrder(pedido),
    await autoPrintPreparationItem(item),
    await autoPrintPreparationBatch(batch),
  ];
  expect(answers).toEqual([false, false, false]);
  // One request for the order, one for the item and three for the batch, which by default makes a
  // ticket for each product: Prato, Caldo and Suco. Nothing is logged, as nothing was tried.
  expect(posted(sent)).toHaveLength(5);
  expect(print).not.toHaveBeenCalled();
});

// The server would grant a reservation in both cases, so it is the station's own check that stops
// the ticket.
test.each<[string, object, Partial<PreparationTicket>]>([
  ['a status printed before', { ja_impresso: true }, {}],
  ['an item that is ready', {}, { status_preparo: 'pronto' }],
])('%s asks for no reservation', async (_, answer, fields) => {
  const { sent } = desktopStation({ ...granted, ...answer });
  expect(await autoPrintPreparationItem({ ...item, ...fields })).toBe(false);
  expect(posted(sent)).toEqual([]);
});

test('a browser leaves automatic printing to the desktop stations', async () => {
  const sent = answerCalls(granted);
  expect(await autoPrintDeliveryOrder(pedido)).toBe(false);
  expect(await autoPrintPreparationItem(item)).toBe(false);
  expect(await autoPrintPreparationBatch(batch)).toBe(false);
  // Not even the printer settings are asked for: the check for silent printing comes first.
  expect(sent).toEqual([]);
});

test('a failed print is logged and thrown', async () => {
  const { sent } = desktopStation(granted);
  // The cast lets through an origin that the type doesn't allow.
  const ofCounter = { ...item, origem: 'balcao' as 'comanda' };
  const refusal = 'Origem de impressao nao suportada.';
  await expect(autoPrintPreparationItem(ofCounter)).rejects.toThrow(refusal);
  // The reservation was granted, so the last post is the log entry that tells of the failure.
  expect(posted(sent).at(-1)).toMatchObject([
    `POST ${path}/historico`,
    { status: 'falha', vias_impressas: 0, mensagem_erro: refusal },
  ]);
});

test('a ticket that fails does not hold up the others of its order', async () => {
  const { sent, print } = desktopStation(granted);
  // Only the first two prints are set here. The third falls back to the stub's usual answer, which
  // is a success.
  print.mockResolvedValueOnce({ ok: true }).mockResolvedValueOnce({ ok: false });
  // One ticket on paper is enough for true, though the second failed.
  expect(await autoPrintPreparationBatch(batch)).toBe(true);
  const logged = posted(sent).flatMap(([, { status }]) => status ?? []);
  expect(logged).toEqual(['sucesso', 'falha', 'sucesso']);
});

// By category, Suco has none and gets a ticket under its description. An order that names no mode
// is split by product, and both lines of Prato share a ticket.
test.each([
  ['por_pedido', ['l1|cozinha|todos: Prato, Caldo, Suco, Prato']],
  ['por_categoria', ['l1|cozinha|A: Prato, Caldo, Prato', 'l1|cozinha|desc:Suco: Suco']],
  [undefined, ['l1|cozinha|prod:Prato: Prato, Prato', 'l1|cozinha|prod:Caldo: Caldo', 'l1|cozinha|prod:Suco: Suco']],
])('the tickets of an order, %s', (modo, tickets) => {
  const groups = splitPreparationBatch({ ...batch, modo_impressao_pedido: modo } as PreparationBatch);
  expect(groups.map(({ chave_grupo, itens }) => `${chave_grupo}: ${itens.map((i) => i.descricao).join(', ')}`)).toEqual(
    tickets,
  );
});

/**
 * The stubbed global is what makes `hasSilentPrinting` true. `print` stands for the printer and
 * can be told to fail.
 */
function desktopStation(answer: object) {
  const print = vi.fn(async () => ({ ok: true }));
  const sent = answerCalls(answer);
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: print });
  return { sent, print };
}

type Post = [string, Record<string, unknown>];

/**
 * A call with a body is recorded as a pair of address and body. Reads, such as the status
 * question, aren't arrays and drop out.
 */
function posted(sent: readonly unknown[]): Post[] {
  return sent.filter((call): call is Post => Array.isArray(call));
}
