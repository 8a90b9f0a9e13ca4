import { apiErrorMessage } from '../../../data/api-error.ts';
import { createStore } from '../../../shell/store.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { PagamentoVenda } from '../../venda-payload-record.ts';
import type { CobrancaPixCriada, CobrancaPixOnline, PagadorPix } from './cobranca-pix-record.ts';
import { confirmarPixSandbox, criarCobrancaPixOnline, verificarCobrancaPixOnline } from './cobrancas-pix.ts';

export interface PixOnlineRequest {
  origemTipo: CobrancaPixOnline['origem_tipo'];
  origemId: string;
  origemNome: string;
  valorCentavos: number;
  /** The payer as far as the screen knows them; the document may be empty. */
  cliente: PagadorPix;
  /** Records what was paid for. When it rejects or answers false, the cashier can have it run again. */
  onPagamentoConfirmado: (pagamento: PagamentoVenda) => Promise<unknown>;
  /** Gets the 11 digits of the confirmed CPF before the charge is created. */
  onClienteAtualizado?: (cpf: string) => unknown;
}

export interface PixChargeState {
  /** Null while it is being created. */
  created: CobrancaPixCriada | null;
  isPaid: boolean;
  isChecking: boolean;
  isConfirmingInSandbox: boolean;
  /** How far the screen is with the payment; null until there is one. */
  recording: 'running' | 'failed' | null;
}

export type PixCharge = ReturnType<typeof startPixCharge>;

const POLL_MS = 4000;
const SANDBOX_SETTLING_MS = 1200;

/** One charge, from its creation until its payment is recorded or it is abandoned. Answers that come after that are dropped. */
export function startPixCharge(request: PixOnlineRequest, cpf: string, onEnd: () => void) {
  const state = createStore<PixChargeState>({
    created: null,
    isPaid: false,
    isChecking: false,
    isConfirmingInSandbox: false,
    recording: null,
  });
  const change = (changes: Partial<PixChargeState>) => state.set({ ...state.get(), ...changes });
  let payment: PagamentoVenda | null = null;
  let nextCheck: ReturnType<typeof setTimeout> | undefined;
  let hasEnded = false;

  async function create() {
    try {
      await request.onClienteAtualizado?.(cpf);
      if (hasEnded) return;
      const created = await criarCobrancaPixOnline(cobrancaOf(request, cpf));
      change({ created, isPaid: created.status_pagamento === 'pago' });
      checkIn(created.status_pagamento === 'pago' ? 0 : POLL_MS);
    } catch (error) {
      tellFailure('Erro ao gerar PIX', error, 'Não foi possível iniciar o PIX Online.');
      end();
    }
  }

  function checkIn(milliseconds: number) {
    clearTimeout(nextCheck);
    if (!hasEnded) nextCheck = setTimeout(check, milliseconds);
  }

  async function check() {
    const { created, isChecking } = state.get();
    if (!created || isChecking || payment || hasEnded) return;
    clearTimeout(nextCheck);
    change({ isChecking: true });
    try {
      const { status_pagamento, pagamento_venda = null } = await verificarCobrancaPixOnline(created.gateway_payment_id);
      change({ isPaid: status_pagamento === 'pago' });
      if (status_pagamento === 'pago') payment = pagamento_venda;
    } catch (error) {
      tellCheckFailure(error);
    }
    change({ isChecking: false });
    if (state.get().isPaid) await record();
    else checkIn(POLL_MS);
  }

  async function record() {
    if (!payment || hasEnded || state.get().recording === 'running') return;
    change({ recording: 'running' });
    try {
      if ((await request.onPagamentoConfirmado(payment)) !== false) return end();
    } catch (error) {
      tellCheckFailure(error);
    }
    change({ recording: 'failed' });
  }

  async function confirmInSandbox() {
    const { created, isConfirmingInSandbox } = state.get();
    if (!created || isConfirmingInSandbox || payment) return;
    change({ isConfirmingInSandbox: true });
    try {
      await confirmarPixSandbox(created.gateway_payment_id);
      if (hasEnded) return;
      toast.success('Pagamento confirmado no sandbox', 'Agora estamos aguardando a conciliação do pagamento.');
      checkIn(SANDBOX_SETTLING_MS);
    } catch (error) {
      tellFailure('Não foi possível confirmar no sandbox', error, 'Tente novamente em instantes.');
    }
    change({ isConfirmingInSandbox: false });
  }

  /** The server hears nothing of it: a payment made later is not picked up. */
  function end() {
    if (hasEnded) return;
    hasEnded = true;
    clearTimeout(nextCheck);
    onEnd();
  }

  function tellCheckFailure(error: unknown) {
    tellFailure('Erro ao verificar pagamento', error, 'Não foi possível consultar o pagamento agora.');
  }

  function tellFailure(title: string, error: unknown, fallback: string) {
    if (!hasEnded) toast.error(title, apiErrorMessage(error, fallback));
  }

  void create();
  return { request, state, check, confirmInSandbox, recordAgain: record, abandon: end };
}

function cobrancaOf(request: PixOnlineRequest, cpf: string): CobrancaPixOnline {
  return {
    origem_tipo: request.origemTipo,
    origem_id: request.origemId,
    origem_nome: request.origemNome,
    valor_centavos: request.valorCentavos,
    cliente: { ...request.cliente, cpf_cnpj: cpf },
  };
}
