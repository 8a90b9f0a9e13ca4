import { apiErrorMessage } from '../../../data/api-error.ts';
import { createStore } from '../../../shell/store.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { PagamentoVenda } from '../../venda-payload-record.ts';
import type { CobrancaPixCriada, CobrancaPixOnline, KeptPixCharge, PagadorPix } from './cobranca-pix-record.ts';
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
  /** For a screen that outlives a reload: gets the charge when it is created and when it is paid, null when it is abandoned. */
  onKeep?: (kept: KeptPixCharge | null) => void;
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

/**
 * One charge, from its creation for a CPF, or from where it was kept, until its payment is recorded or it is abandoned.
 * Answers that come after that are dropped.
 */
export function startPixCharge(request: PixOnlineRequest, from: string | KeptPixCharge, onEnd: () => void) {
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
  let running: Promise<void> | null = null;
  let hasEnded = false;

  async function create(cpf: string) {
    try {
      await request.onClienteAtualizado?.(cpf);
      if (hasEnded) return;
      const created = await criarCobrancaPixOnline(cobrancaOf(request, cpf));
      change({ created, isPaid: created.status_pagamento === 'pago' });
      keep(created);
      checkIn(created.status_pagamento === 'pago' ? 0 : POLL_MS);
    } catch (error) {
      tellFailure('Erro ao gerar PIX', error, 'Não foi possível iniciar o PIX Online.');
      end();
    }
  }

  function resume(kept: KeptPixCharge) {
    payment = kept.payment;
    change({ created: kept.created, isPaid: payment !== null, recording: payment && 'failed' });
    checkIn(0);
  }

  function keep(created: CobrancaPixCriada) {
    if (!hasEnded) request.onKeep?.({ created, valorCentavos: request.valorCentavos, payment });
  }

  function checkIn(milliseconds: number) {
    clearTimeout(nextCheck);
    if (!hasEnded) nextCheck = setTimeout(check, milliseconds);
  }

  /** Ends with the recording, if it finds the charge paid. Who asks during a check waits for that one. */
  function check(): Promise<void> {
    running ??= askGateway().finally(() => {
      running = null;
    });
    return running;
  }

  async function askGateway() {
    const { created } = state.get();
    if (!created || payment || hasEnded) return;
    clearTimeout(nextCheck);
    change({ isChecking: true });
    try {
      const { status_pagamento, pagamento_venda = null } = await verificarCobrancaPixOnline(created.gateway_payment_id);
      change({ isPaid: status_pagamento === 'pago' });
      if (status_pagamento === 'pago') payment = pagamento_venda;
      if (payment) keep(created);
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
  function abandon() {
    if (!hasEnded) request.onKeep?.(null);
    end();
  }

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

  if (typeof from === 'string') void create(from);
  else resume(from);
  return { request, state, check, confirmInSandbox, recordAgain: record, abandon, leave: end };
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
