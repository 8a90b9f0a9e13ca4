/*
 * Checks the calls for quotes and service orders against canned server answers: which method, path
 * and body go out, and what the caller gets back. Each test sets the answer with answerCalls
 * before it calls, then compares the list that answerCalls returned, which fills up as the calls
 * are made.
 */
import { expect, test } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { getApiOrigin } from '../data/server-address.ts';
import type { NovoOrcamento } from './orcamento-record.ts';
import {
  buscarUltimaVendaProduto,
  converterOrcamentoEmOS,
  criarOrcamento,
  listarOrcamentos,
  obterOrcamento,
} from './orcamentos.ts';
import { listarOrdensServico, obterOrdemServicoDoOrcamento } from './ordens-servico.ts';

test('a list without its pages is the page that was asked for', async () => {
  const sent = answerCalls({});
  expect(await listarOrcamentos('', 'emitido,entregue', 2, 20)).toEqual({
    data: [],
    pagination: { page: 2, limit: 20, total: 0, pages: 1 },
  });
  // With only a search given, page 1 and limit 10 are filled in. The space travels as a plus,
  // which decodeURIComponent leaves alone, while the & has to be encoded or it would end the
  // parameter.
  await listarOrdensServico('João & filhos');
  // One row is enough to find the order of a quote, so the limit is 1. An answer without rows
  // gives null.
  expect(await obterOrdemServicoDoOrcamento('o1')).toBeNull();
  expect(sent.map(String).map(decodeURIComponent)).toEqual([
    'GET /orcamentos?status=emitido,entregue&page=2&limit=20',
    'GET /ordens-servico?search=João+&+filhos&page=1&limit=10',
    'GET /ordens-servico?orcamento_id=o1&page=1&limit=1',
  ]);
});

test('photos are stored by their path and shown by their address', async () => {
  const sent = answerCalls({ id: 'o1', evidencias_fotos: ['/uploads/porta.jpg'] });
  const shown = [`${getApiOrigin()}/uploads/porta.jpg`];
  const { evidencias_fotos } = await criarOrcamento({ evidencias_fotos: shown } as NovoOrcamento);
  expect(evidencias_fotos).toEqual(shown);
  expect(sent).toEqual([['POST /orcamentos', { evidencias_fotos: ['/uploads/porta.jpg'] }]]);

  // Photos that are null stay null and don't become an empty list.
  answerCalls({ id: 'o1', evidencias_fotos: null });
  expect(await obterOrcamento('o1')).toEqual({ id: 'o1', evidencias_fotos: null });
});

test('a quote that is not found fails, a last sale that is not found is none', async () => {
  answerCalls(null);
  await expect(obterOrcamento('o1')).rejects.toThrow('Orçamento não encontrado.');
  // As a path segment, '..' would name the parent path, so this id has to fail too, with whatever
  // message.
  await expect(obterOrcamento('..')).rejects.toThrow();
  // A failed connection counts as no last sale: null, not a rejection.
  answerCalls(new Error('Sem conexão'));
  expect(await buscarUltimaVendaProduto('p1')).toBeNull();
});

test('a quote becomes a service order with an empty body', async () => {
  const sent = answerCalls({ numero: '7' });
  await converterOrcamentoEmOS('o1');
  expect(sent).toEqual([['POST /orcamentos/o1/converter-os', {}]]);
});
