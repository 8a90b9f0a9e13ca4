import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { toast } from '../../../shell/ui/toast.ts';
import { confirmarPixSandbox, criarCobrancaPixOnline, verificarCobrancaPixOnline } from './cobrancas-pix.ts';
import { type PixOnlineRequest, startPixCharge } from './pix-charge.ts';

vi.mock('./cobrancas-pix.ts', () => ({
  criarCobrancaPixOnline: vi.fn(),
  verificarCobrancaPixOnline: vi.fn(),
  confirmarPixSandbox: vi.fn(),
}));
vi.mock('../../../shell/ui/toast.ts', () => ({ toast: { success: vi.fn(), error: vi.fn() } }));

const verify = vi.mocked(verificarCobrancaPixOnline);
const pagamento_venda = { metodo: 'pix_online', valor_centavos: 1250, troco_centavos: 0 };
const paid = { status_pagamento: 'pago', pagamento_venda };
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
const slowly = <Answer>(answer: Answer) => new Promise<Answer>((resolve) => setTimeout(resolve, 10_000, answer));

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  vi.mocked(criarCobrancaPixOnline).mockResolvedValue({ gateway_payment_id: 'c1' });
  verify.mockResolvedValue({ status_pagamento: 'pendente' });
});
afterEach(() => vi.useRealTimers());

async function start() {
  const record = vi.fn<PixOnlineRequest['onPagamentoConfirmado']>().mockResolvedValue(true);
  const onEnd = vi.fn();
  const request: PixOnlineRequest = {
    origemTipo: 'venda_pdv',
    origemId: 'novo:1',
    origemNome: 'a venda',
    valorCentavos: 1250,
    cliente: { id: null, nome: 'Consumidor Final', cpf_cnpj: '', telefone: null, email: null },
    onPagamentoConfirmado: record,
  };
  const charge = startPixCharge(request, '90010090851', onEnd);
  await pass(0);
  return { charge, record, onEnd };
}

test('checks never overlap, go on after a failure, and hand the payment over once', async () => {
  verify.mockImplementationOnce(() => slowly({ status_pagamento: 'pendente' }));
  verify.mockRejectedValueOnce(new Error('Sem conexão')).mockResolvedValue(paid);
  const { charge, record, onEnd } = await start();

  await pass(5000);
  void charge.check();
  await pass(12_999);
  expect(verify).toHaveBeenCalledTimes(1);
  await pass(1);
  expect(toast.error).toHaveBeenCalledWith('Erro ao verificar pagamento', 'Sem conexão');

  await pass(60_000);
  expect(verify).toHaveBeenCalledTimes(3);
  expect(record.mock.calls).toEqual([[pagamento_venda]]);
  expect(onEnd).toHaveBeenCalledOnce();
});

test('a payment that could not be recorded is recorded again only when the cashier asks', async () => {
  verify.mockResolvedValue(paid);
  const { charge, record, onEnd } = await start();
  record.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('Estoque insuficiente'));

  await pass(60_000);
  await charge.check();
  expect(record).toHaveBeenCalledOnce();
  await Promise.all([charge.recordAgain(), charge.recordAgain()]);
  expect(charge.state.get()).toMatchObject({ isPaid: true, recording: 'failed' });
  expect(onEnd).not.toHaveBeenCalled();

  await charge.recordAgain();
  expect(record.mock.calls).toEqual([[pagamento_venda], [pagamento_venda], [pagamento_venda]]);
  expect(onEnd).toHaveBeenCalledOnce();
});

test('an answer that comes after closing is dropped', async () => {
  verify.mockImplementation(() => slowly(paid));
  const { charge, record } = await start();
  await pass(5000);
  charge.abandon();
  await pass(60_000);
  expect(verify).toHaveBeenCalledOnce();
  expect(record).not.toHaveBeenCalled();
});

test('paid without a payment record stops the poll and leaves the check to the cashier', async () => {
  verify.mockResolvedValueOnce({ status_pagamento: 'pago' }).mockResolvedValue(paid);
  const { charge, record } = await start();
  await pass(60_000);
  expect(charge.state.get().isPaid).toBe(true);
  expect(record).not.toHaveBeenCalled();
  await charge.check();
  expect(record).toHaveBeenCalledOnce();
});

test('a confirmation in test mode is checked without waiting for the poll', async () => {
  const { charge } = await start();
  await charge.confirmInSandbox();
  await pass(1200);
  expect(confirmarPixSandbox).toHaveBeenCalledWith('c1');
  expect(verify).toHaveBeenCalledOnce();
});

test('a charge that is refused ends with the reason', async () => {
  vi.mocked(criarCobrancaPixOnline).mockRejectedValue({ response: { data: { mensagem: 'Pix inativo.' } } });
  const { onEnd } = await start();
  expect(toast.error).toHaveBeenCalledWith('Erro ao gerar PIX', 'Pix inativo.');
  expect(onEnd).toHaveBeenCalledOnce();
});
