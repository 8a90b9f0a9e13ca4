import { isAxiosError } from 'axios';
import { useRef } from 'react';
import { apiErrorDetail, mayHaveBeenTaken, refusalMessage } from '../../data/api-error.ts';
import { toCentavos } from '../../data/money.ts';
import { isPixOnline } from '../../data/payment-codes.ts';
import { queryClient } from '../../data/query-client.ts';
import { autoPrintBilledSale } from '../../sale/finished/auto-print-billed-sale.ts';
import { changeText } from '../../sale/payment/change-text.ts';
import { nothingPaid } from '../../sale/payment/no-charge-question.tsx';
import type { PixOnlineRequest } from '../../sale/payment/pix/pix-charge.ts';
import { recordUnlinkedPix } from '../../sale/payment/pix/record-unlinked-pix.ts';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import type { PagamentoVenda } from '../../sale/venda-payload-record.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { agendamentoItensKey } from '../agendamento-itens.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { agendamentosKey, buscarVendaDaComanda, converterAgendamentoEmVenda } from '../agendamentos.ts';
import { type AppointmentPix, appointmentCharges, onceByCharge } from './appointment-pix.ts';
import { type ComandaBill, comandaPayments, debtsMethod } from './billing-rules.ts';
import { quitarDividasSelecionadas } from './use-pending-debt-selection.ts';

interface ComandaPixRequest {
  bill: ComandaBill;
  valorCentavos: number;
  payer: Agendamento['cliente'];
  /** The charge, if it was made before. */
  kept?: AppointmentPix;
}

/** Makes a sale of a comanda that has been paid, and settles the debts that were paid with it. */
export function useComandaSale(agendamento: Agendamento, onBilled?: () => void) {
  const saving = useSave();
  const isInDoubt = useRef(false);

  /** Answers whether the sale exists. What goes wrong after that is told, and undoes nothing. */
  async function close(
    billed: ComandaBill,
    payments: readonly PagamentoVenda[],
    pix?: AppointmentPix,
  ): Promise<boolean> {
    const forComanda = comandaPayments(payments, billed);
    if (!forComanda) {
      tellNotClosed(new Error('A dívida pendente precisa ser paga em outra forma de pagamento.'));
      return false;
    }
    // A free comanda beside which only debts are paid.
    const pagamentos = forComanda.length > 0 ? forComanda : [nothingPaid];
    return saving.run({
      async write(onceHere) {
        const once = pix ? onceByCharge(pix) : onceHere;
        const payment = once({ pagamentos });
        const billing = converterAgendamentoEmVenda(agendamento.id, payment);
        const made = await billing.catch((error) => unlessBilled(error, payment));
        void autoPrintBilledSale(made?.venda_id);
        const unsettled = await quitarDividasSelecionadas(billed.debts, debtsMethod(payments, forComanda), once);
        if (unsettled.length > 0) tellUnsettled(unsettled.map(({ numeroVenda }) => `#${numeroVenda}`));
        if (pix) appointmentCharges.forget(pix);
      },
      success: ['Comanda fechada', `${changeText(payments)}A comanda foi fechada e convertida em venda.`],
      failure: tellNotClosed,
      refresh: refreshAfterBilling,
      onSaved: onBilled,
    });
  }

  /** A try whose answer was lost may have made the sale. The debts that the customer pays with it are settled all the same. */
  async function unlessBilled(error: unknown, payment: BillingPayment): Promise<void> {
    const isLost = mayHaveBeenTaken(error);
    isInDoubt.current ||= isLost;
    // Somebody else may close a free comanda while its customer pays debts: these are settled all the same.
    const isFree = payment.pagamentos.every(({ valor_centavos }) => valor_centavos === 0);
    if (!isInDoubt.current && !isFree) return unlessPixIsBooked(error, payment);
    if (!(await findSale())) throw error;
    // The lost try may have been in cash, and this one a PIX.
    if (!isLost && !isFree) tellEarlierPayment();
  }

  /** A PIX that has come in is booked apart if somebody else has made the sale meanwhile. */
  async function unlessPixIsBooked(error: unknown, { pagamentos, offline_id }: BillingPayment): Promise<void> {
    const paidOnline = pagamentos.find(({ metodo }) => isPixOnline(metodo));
    const vendaId = paidOnline && (await findSale());
    if (!vendaId) throw error;
    if (await isPaidWith(vendaId, paidOnline, error)) tellEarlierPayment();
    else await recordUnlinkedPix(`a comanda de ${agendamento.cliente.nome}`, paidOnline, `${offline_id}:venda`);
  }

  function findSale(): Promise<string | null> {
    return buscarVendaDaComanda(agendamento).catch(() => null);
  }

  function pixRequest({ bill, valorCentavos, payer, kept }: ComandaPixRequest): PixOnlineRequest {
    let pix = kept;
    return {
      origemTipo: 'agendamento_faturamento',
      origemId: agendamento.id,
      origemNome: 'a comanda do agendamento',
      valorCentavos,
      cliente: {
        id: payer.id,
        nome: payer.nome || 'Cliente',
        cpf_cnpj: payer.cpf ?? '',
        telefone: payer.telefone,
        email: payer.email,
      },
      onKeep(charge) {
        if (charge) {
          pix = { agendamento, bill, charge };
          appointmentCharges.keep(pix);
        } else if (pix) appointmentCharges.forget(pix);
      },
      onPagamentoConfirmado: (paid) => close(bill, [paid], pix),
    };
  }

  return { close, pixRequest, isClosing: saving.isSaving };
}

export function tellNotClosed(error: unknown): void {
  toast.error('Erro ao fechar comanda', refusalMessage(error, apiErrorDetail(error)));
}

interface BillingPayment {
  pagamentos: readonly PagamentoVenda[];
  offline_id: string;
}

function tellEarlierPayment(): void {
  toast.warning(
    'Confira a forma de pagamento',
    'A venda já tinha sido registrada com o pagamento anterior. Se ele mudou, corrija-o na busca de vendas.',
  );
}

/**
 * A server that knows no `offline_id` refuses a payment that it has taken before a reload: it is in the sale then. One that names
 * its refusal would have known it, so that somebody else has made the sale.
 */
async function isPaidWith(vendaId: string, payment: PagamentoVenda, refusal: unknown): Promise<boolean> {
  if (isAxiosError<{ erro?: string }>(refusal) && refusal.response?.data?.erro === 'COMANDA_FATURADA') return false;
  const { pagamentos = [] } = (await buscarVendaPorId(vendaId)) ?? {};
  return pagamentos.some(({ metodo, valor }) => isPixOnline(metodo) && toCentavos(valor) === payment.valor_centavos);
}

function tellUnsettled(sales: readonly string[]): void {
  toast.error(
    'Dívida recebida, mas não baixada',
    `${sales.length === 1 ? 'Registre o pagamento da venda' : 'Registre os pagamentos das vendas'} ${sales.join(', ')} em contas a receber.`,
  );
}

function refreshAfterBilling(): Promise<unknown> {
  refreshAfterSale();
  const keys = [agendamentosKey, agendamentoItensKey];
  return Promise.all([refreshCaixa(), ...keys.map((queryKey) => queryClient.invalidateQueries({ queryKey }))]);
}
