import { expect, test } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { abrirCaixa, listarAbatimentosCaixa, listarMovimentosCaixa } from './caixa.ts';
import {
  listarContasReceber,
  listarVendasPendentesCliente,
  obterReciboAbatimento,
  registrarAbatimentoVenda,
} from './contas-receber.ts';
import { listarNotasFiscais } from './relatorio-fiscal.ts';
import { searchVendas } from './vendas.ts';

test.each([
  [
    'filters that say nothing are left out of a search',
    () => searchVendas({ q: '', minValue: 0, statusFilter: '', responsavelVendaId: '7' }),
    '/vendas/search?responsavel_venda_id=7',
  ],
  [
    'all notes',
    () => listarNotasFiscais({ tipo: 'todos', status: 'todos', page: 1, perPage: 30 }),
    '/fiscal/notas?page=1&perPage=30',
  ],
  ['credit sales of any state', () => listarContasReceber({ status: 'all' }), '/vendas/contas-receber'],
  ["today's cash movements", () => listarMovimentosCaixa(), '/caixa/movimentos'],
  [
    "a day's cash movements",
    () => listarMovimentosCaixa({ date: '2025-03-05', inicio: null }),
    '/caixa/movimentos?date=2025-03-05',
  ],
  [
    'debt payments of a shift',
    () => listarAbatimentosCaixa('2025-03-05T11:00:00.000Z', '2025-03-05T23:10:00.000Z'),
    '/caixa/abatimentos?inicio=2025-03-05T11%3A00%3A00.000Z&fim=2025-03-05T23%3A10%3A00.000Z',
  ],
  [
    'a time with blanks and a zone arrives as it is',
    () => obterReciboAbatimento('v1', '2025-03-05 11:00+03:00'),
    '/vendas/v1/abatimento-recibo?momento=2025-03-05+11:00%2B03:00',
  ],
])('%s', async (_case, call, path) => {
  const sent = answerCalls([]);
  await call();
  expect(sent).toEqual([`GET ${path}`]);
});

test('what is not given is not sent', async () => {
  const sent = answerCalls({});
  await registrarAbatimentoVenda('v1', { valor_centavos: 250, metodo: '', pagamento_id: undefined });
  await abrirCaixa({ valor: 0 });
  expect(sent).toEqual([
    ['POST /vendas/v1/abatimento', { valor_centavos: 250 }],
    ['POST /caixa/abertura', { valor: 0 }],
  ]);
});

test.each([[{ mensagem: 'Erro' }], [null]])('an answer of %j is an empty list of sales', async (body) => {
  answerCalls(body);
  expect(await searchVendas({ q: 'ana' })).toEqual([]);
  expect(await listarVendasPendentesCliente('c1')).toEqual([]);
});
