import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import type { PendingDocuments } from '../../sale/fiscal-needs.ts';
import { printReceipt } from '../print-receipt.ts';
import type { VendaBusca } from '../venda-record.ts';
import { type EmissionStep, startEmission } from './emission-flow.ts';

vi.mock('../print-receipt.ts', () => ({ readForReceipt: async () => ({}), printReceipt: vi.fn() }));

let step: EmissionStep | null;
let issued: string[];

beforeEach(() => {
  // The receipt that follows an NFC-e would be printed in the middle of another test.
  vi.useFakeTimers();
  step = null;
  issued = [];
});

afterEach(() => vi.useRealTimers());

function emit(sale: Partial<VendaBusca>, pending: Partial<PendingDocuments>) {
  startEmission({ id: 'v1', clienteId: null, ...sale } as VendaBusca, pending as PendingDocuments, {
    show: (next) => (step = next),
    onIssued: (kind) => issued.push(kind),
  });
}

function expectProgress(kind: string, emission: object) {
  return vi.waitFor(() => {
    expect(step).toMatchObject({ name: 'progress', kind, emission });
    return step as Extract<EmissionStep, { name: 'progress' }>;
  });
}

test('the NFS-e waits until the dialog of the goods is left', async () => {
  const sent = answerCalls({ nfe: { chave: '35' }, status: 'autorizada', numero_nfse: 7 });
  emit({ clienteId: 'c1' }, { precisaNFe: true, precisaNFSe: true });
  const goods = await expectProgress('nfe', { status: 'sucesso' });
  expect(sent.at(-1)).toEqual(['POST /fiscal/nfe/emitir-agora', { venda_id: 'v1' }]);

  goods.leave();
  (await expectProgress('nfse', { status: 'sucesso', note: { numero: 7 } })).leave();
  expect([step, issued]).toEqual([null, ['nfe', 'nfse']]);
});

test('leaving the question for the recipient issues nothing', () => {
  const sent = answerCalls({ status: 'autorizada' });
  emit({}, { precisaNFe: true, precisaNFSe: true });
  step?.leave();
  expect([step, sent]).toEqual([null, []]);
});

test('a retry names the consumer that the first try named', async () => {
  const sent = answerCalls(new Error('Rejeição 539'));
  emit({ clienteNome: 'Ana', clienteDocumento: '90010060510', cpfConsumidor: '1' }, { precisaNFCe: true });
  (await expectProgress('nfce', { error: 'Rejeição 539' })).retry();
  await expectProgress('nfce', { error: 'Rejeição 539' });

  const call = [
    'POST /fiscal/nfce/emitir-agora',
    { venda_id: 'v1', cpf_consumidor: '90010060510', nome_consumidor: 'Ana' },
  ];
  expect([sent, issued]).toEqual([[call, call], []]);
});

test('a consumer with a wrong CPF is asked for again before anything is sent', async () => {
  const sent = answerCalls({ nfce: { chave: '35' } });
  emit({ nomeConsumidor: 'Rui', cpfConsumidor: '900.100.908-52' }, { precisaNFCe: true });
  expect([step, sent]).toMatchObject([{ name: 'consumer', known: { name: 'Rui', document: '900.100.908-52' } }, []]);

  (step as Extract<EmissionStep, { name: 'consumer' }>).correct({ name: 'Rui', document: '', address: '' });
  await expectProgress('nfce', { status: 'sucesso' });
  expect(sent[0]).toEqual(['POST /fiscal/nfce/emitir-agora', { venda_id: 'v1', nome_consumidor: 'Rui' }]);
});

test('a recipient who can be neither linked nor read gets the refusal, and stays for the retry', async () => {
  const sent = answerCalls(new Error('O cliente está sem CPF.'));
  emit({}, { precisaNFe: true });
  (step as Extract<EmissionStep, { name: 'recipient' }>).choose({ id: 'c1' } as never);
  (await expectProgress('nfe', { error: 'O cliente está sem CPF.' })).retry();
  await expectProgress('nfe', { status: 'erro' });

  const call = ['POST /fiscal/nfe/emitir-agora', { venda_id: 'v1', cliente_id: 'c1' }];
  expect(sent.filter((request) => String(request).startsWith('POST'))).toEqual([call, call]);
});

test("an NFC-e is printed with the shop's own text, which only the note has", async () => {
  const nota = { status: 'autorizada', chave: '35', xml_autorizado: '<infCpl>Troca em 7 dias</infCpl>' };
  answerCalls({ nfce: { chave: '35' }, nota });
  emit({}, { precisaNFCe: true });
  await expectProgress('nfce', { status: 'sucesso' });
  await vi.advanceTimersByTimeAsync(1000);
  const nfce = expect.objectContaining({ chave: '35', dadosAdicionais: 'Troca em 7 dias' });
  expect(printReceipt).toHaveBeenLastCalledWith(expect.anything(), nfce, 'impressora');
});

test('after a cancelled NF-e its recipient is chosen anew, and the sale stays with its customer', async () => {
  const sent = answerCalls({ nfe: { chave: '35' } });
  emit({ clienteId: 'c1', nfeStatus: 'cancelada' }, { precisaNFe: true });
  (step as Extract<EmissionStep, { name: 'recipient' }>).choose({ id: 'c2' } as never);
  await expectProgress('nfe', { status: 'sucesso' });
  const writes = sent.filter((request) => Array.isArray(request));
  expect(writes).toEqual([['POST /fiscal/nfe/emitir-agora', { venda_id: 'v1', cliente_id: 'c2' }]]);
});
