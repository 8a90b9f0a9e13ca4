import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { clienteQuery } from '../../customers/clientes.ts';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { NoChargeQuestion, nothingPaid } from '../../sale/payment/no-charge-question.tsx';
import { PaymentDialog } from '../../sale/payment/payment-dialog.tsx';
import { usePixOnline } from '../../sale/payment/pix/use-pix-online.tsx';
import type { PagamentoVenda } from '../../sale/venda-payload-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { openWithTypeAhead } from '../../shell/keys/type-ahead.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { type ComandaBill, comandaCentavos, debtToSettle } from './billing-rules.ts';
import { PendingDebtDialog } from './pending-debt-dialog.tsx';
import type { useComandaLines } from './use-comanda-lines.ts';
import { tellNotClosed, useComandaSale } from './use-comanda-sale.ts';
import { usePendingDebtSelection } from './use-pending-debt-selection.ts';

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
  const sale = useComandaSale(agendamento, onBilled);
  const { iniciarPixOnline, modal: pixDialogs } = usePixOnline();
  const debts = usePendingDebtSelection(payer.id);
  const registered = useQuery({
    ...clienteQuery(payer.id ?? ''),
    enabled: step === 'payment' && payer.id !== null,
    staleTime: 15_000,
  }).data;

  const bill: ComandaBill = {
    comandaCentavos: comandaCentavos(lines.query.data, agendamento),
    debts: debts.vendasSelecionadas.map((venda) => debtToSettle(venda)),
  };
  const total = (bill.comandaCentavos + debts.dividaSelecionadaCentavos) / 100;

  /** What is typed meanwhile is meant for the payment. */
  function start() {
    let next: typeof step = null;
    const ready = starting.run({
      async write() {
        const read = await lines.settled();
        if (read.data.length === 0) throw new Error('Adicione um item à comanda antes de fechá-la.');
        next = (await debts.temDivida()) ? 'debts' : 'payment';
      },
      failure: tellNotClosed,
    });
    void openWithTypeAhead(ready, () => {
      setStep(next);
      return next === 'payment';
    });
  }

  function startPixOnline([payment]: PagamentoVenda[]) {
    if (!payment) return;
    setStep(null);
    iniciarPixOnline({
      ...sale.pixRequest({ bill, valorCentavos: payment.valor_centavos, payer }),
      onClienteAtualizado: (cpf) => setPayer((known) => ({ ...known, cpf })),
    });
  }

  return {
    start,
    isBusy: starting.isSaving || sale.isClosing,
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
          <NoChargeQuestion onConfirm={() => void sale.close(bill, [nothingPaid])} onClose={() => setStep(null)} />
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
          isProcessing={sale.isClosing || starting.isSaving}
          onFinalizeSale={(payments) => sale.close(bill, payments)}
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

function payerOf({ id, nome, telefone, email, cpf }: Cliente): Agendamento['cliente'] {
  return { id, nome, telefone, email, cpf };
}
