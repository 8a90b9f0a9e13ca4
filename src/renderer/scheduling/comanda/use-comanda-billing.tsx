import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { clienteQuery } from '../../customers/clientes.ts';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { apiErrorDetail, mayHaveBeenTaken, refusalMessage } from '../../data/api-error.ts';
import { isPixOnline } from '../../data/payment-codes.ts';
import { queryClient } from '../../data/query-client.ts';
import { autoPrintBilledSale } from '../../sale/finished/auto-print-billed-sale.ts';
import { changeText } from '../../sale/payment/change-text.ts';
import { NoChargeQuestion, nothingPaid } from '../../sale/payment/no-charge-question.tsx';
import { PaymentDialog } from '../../sale/payment/payment-dialog.tsx';
import { recordUnlinkedPix } from '../../sale/payment/pix/record-unlinked-pix.ts';
import { usePixOnline } from '../../sale/payment/pix/use-pix-online.tsx';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import type { PagamentoVenda } from '../../sale/venda-payload-record.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { agendamentoItensKey } from '../agendamento-itens.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { agendamentosKey, converterAgendamentoEmVenda, isFaturado } from '../agendamentos.ts';
import { type ComandaBill, comandaCentavos, comandaPayments, debtsMethod, debtToSettle } from './billing-rules.ts';
import { PendingDebtDialog } from './pending-debt-dialog.tsx';
import type { useComandaLines } from './use-comanda-lines.ts';
import { quitarDividasSelecionadas, usePendingDebtSelection } from './use-pending-debt-selection.ts';

const FAILURE = 'Erro ao fechar comanda';

interface ComandaBilling {
  agendamento: Agendamento;
  lines: ReturnType<typeof useComandaLines>;
  /** The sale exists. */
  onBilled: () => void;
}

/** Takes the payment of a comanda, with debts of its customer if they wish, and makes a sale of it. */
export function useComandaBilling({ agendamento, lines, onBilled }: ComandaBilling) {
  const [step, setStep] = useState<'debts' | 'payment' | null>(null);
  const [payer, setPayer] = useState(agendamento.cliente);
  const [isChoosingPayer, setChoosingPayer] = useState(false);
  const [paymentMethod, setPaymentMethod] = useState('');
  const [receivedAmount, setReceivedAmount] = useState('');
  const starting = useSave();
  const saving = useSave();
  const isInDoubt = useRef(false);
  const { iniciarPixOnline, modal: pixDialogs } = usePixOnline();
  const debts = usePendingDebtSelection(payer.id);
  const registered = useQuery({
    ...clienteQuery(payer.id ?? ''),
    enabled: step === 'payment' && payer.id !== null,
    staleTime: 15_000,
  }).data;

  const tell = (error: unknown) => toast.error(FAILURE, refusalMessage(error, apiErrorDetail(error)));
  const bill: ComandaBill = {
    comandaCentavos: comandaCentavos(lines.query.data, agendamento),
    debts: debts.vendasSelecionadas.map((sale) => debtToSettle(sale)),
  };
  const total = (bill.comandaCentavos + debts.dividaSelecionadaCentavos) / 100;

  function start() {
    void starting.run({
      async write() {
        const read = await lines.settled();
        if (read.data.length === 0) throw new Error('Adicione um item à comanda antes de fechá-la.');
        return debts.temDivida();
      },
      failure: tell,
      onSaved: (temDivida) => setStep(temDivida ? 'debts' : 'payment'),
    });
  }

  /** Answers whether the sale exists. What goes wrong after that is told, and undoes nothing. */
  async function close(billed: ComandaBill, payments: readonly PagamentoVenda[]): Promise<boolean> {
    const forComanda = comandaPayments(payments, billed);
    if (!forComanda) {
      toast.error(FAILURE, 'A dívida pendente precisa ser paga em outra forma de pagamento.');
      return false;
    }
    // A free comanda beside which only debts are paid.
    const pagamentos = forComanda.length > 0 ? forComanda : [nothingPaid];
    return saving.run({
      async write(once) {
        const payment = once({ pagamentos });
        const billing = converterAgendamentoEmVenda(agendamento.id, payment);
        const made = await billing.catch((error) => unlessBilled(error, payment));
        void autoPrintBilledSale(made?.venda_id);
        const unsettled = await quitarDividasSelecionadas(billed.debts, debtsMethod(payments, forComanda), once);
        if (unsettled.length > 0) tellUnsettled(unsettled.map(({ numeroVenda }) => `#${numeroVenda}`));
      },
      success: ['Comanda fechada', `${changeText(payments)}A comanda foi fechada e convertida em venda.`],
      failure: tell,
      refresh: refreshAfterBilling,
      onSaved: onBilled,
    });
  }

  /** A try whose answer was lost may have made the sale. The debts that the customer pays with it are settled all the same. */
  async function unlessBilled(error: unknown, { pagamentos, offline_id }: BillingPayment): Promise<void> {
    const isLost = mayHaveBeenTaken(error);
    isInDoubt.current ||= isLost;
    const paidOnline = pagamentos.find(({ metodo }) => isPixOnline(metodo));
    // Somebody else may close a free comanda while its customer pays debts: these are settled all the same.
    const isFree = pagamentos.every(({ valor_centavos }) => valor_centavos === 0);
    const isKnown = isInDoubt.current || paidOnline || isFree;
    if (!isKnown || !(await isFaturado(agendamento).catch(() => false))) throw error;
    if (isLost || isFree) return;
    if (!isInDoubt.current && paidOnline) {
      await recordUnlinkedPix(`a comanda de ${agendamento.cliente.nome}`, paidOnline, `${offline_id}:venda`);
      return;
    }
    toast.warning(
      'Confira a forma de pagamento',
      'A venda já tinha sido registrada com o pagamento anterior. Se ele mudou, corrija-o na busca de vendas.',
    );
  }

  function startPixOnline([payment]: PagamentoVenda[]) {
    if (!payment) return;
    setStep(null);
    iniciarPixOnline({
      origemTipo: 'agendamento_faturamento',
      origemId: agendamento.id,
      origemNome: 'a comanda do agendamento',
      valorCentavos: payment.valor_centavos,
      cliente: {
        id: payer.id,
        nome: payer.nome || 'Cliente',
        cpf_cnpj: payer.cpf ?? '',
        telefone: payer.telefone,
        email: payer.email,
      },
      onClienteAtualizado: (cpf) => setPayer((known) => ({ ...known, cpf })),
      onPagamentoConfirmado: (paid) => close(bill, [paid]),
    });
  }

  return {
    start,
    isBusy: starting.isSaving || saving.isSaving,
    dialogs: (
      <>
        <PendingDebtDialog
          open={step === 'debts'}
          onClose={() => {
            debts.limparSelecao();
            setStep('payment');
          }}
          clienteNome={payer.nome}
          vendasPendentes={debts.vendasPendentes}
          selecionadas={debts.selecionadas}
          onToggle={debts.toggleSelecionar}
          onSelecionarTodas={debts.selecionarTodas}
          onLimparSelecao={debts.limparSelecao}
          onConfirmar={() => setStep('payment')}
        />
        {step === 'payment' && total === 0 && (
          <NoChargeQuestion onConfirm={() => void close(bill, [nothingPaid])} onClose={() => setStep(null)} />
        )}
        <PaymentDialog
          isOpen={step === 'payment' && total > 0}
          onClose={() => setStep(null)}
          title="Pagamento da Comanda"
          autoSelectFirst={false}
          showDiscount={false}
          discount=""
          subtotal={total}
          total={total}
          dividaIncluidaCentavos={debts.dividaSelecionadaCentavos}
          creditoClienteCentavos={registered?.saldo_credito_centavos}
          paymentMethod={paymentMethod}
          onPaymentMethodChange={setPaymentMethod}
          receivedAmount={receivedAmount}
          onReceivedAmountChange={setReceivedAmount}
          selectedCustomer={payer.id ? { ...registered, id: payer.id, nome: payer.nome } : null}
          showCustomerSelection={isChoosingPayer}
          onShowCustomerSelection={setChoosingPayer}
          isProcessing={saving.isSaving || starting.isSaving}
          onFinalizeSale={(payments) => close(bill, payments)}
          onStartPixOnline={startPixOnline}
        />
        <CustomerPickerDialog
          isOpen={isChoosingPayer}
          onOpenChange={setChoosingPayer}
          onConfirm={(cliente) => setPayer(payerOf(cliente))}
        />
        {pixDialogs}
      </>
    ),
  };
}

interface BillingPayment {
  pagamentos: readonly PagamentoVenda[];
  offline_id: string;
}

function payerOf({ id, nome, telefone, email, cpf }: Cliente): Agendamento['cliente'] {
  return { id, nome, telefone, email, cpf };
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
