import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../../testing/server-answers.ts';
import { printComandaReceipt } from '../../../printing/receipts/comanda-receipt.ts';
import type { ClosedComanda } from '../closed-comanda-receipt.ts';
import { startClosingFollowUp } from './closing-follow-up.ts';

vi.mock('../../../printing/receipts/comanda-receipt.ts');

afterEach(() => vi.useRealTimers());

test("the NFC-e of a closed comanda is printed with the shop's own text, and again so", async () => {
  vi.useFakeTimers();
  const nota = { status: 'autorizada', chave: '35', xml_autorizado: '<infCpl>Troca em 7 dias</infCpl>' };
  answerCalls({ nfce: { chave: '35' }, nota });
  const closed = { venda: { id: 'v1', cpf_consumidor: '90010060510' }, comanda: { id: 'c1' } } as ClosedComanda;
  const habits = { tipoCupom: 'nfce', automaticMode: 'fiscal' } as const;
  const { printNfce } = startClosingFollowUp({ ...closed, wording: { MESA: 'MESA', ATENDENTE: '' } }, habits, vi.fn());
  await vi.advanceTimersByTimeAsync(1000);
  await printNfce({ chave: '35' });

  const printed = expect.objectContaining({ nfceData: { chave: '35', dadosAdicionais: 'Troca em 7 dias' } });
  expect(vi.mocked(printComandaReceipt).mock.calls).toEqual([[printed], [printed]]);
});
