import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useSave } from '../../shell/form/use-save.ts';
import { demandStock } from '../../stock/demand-stock.ts';
import { CreditLimitDialog } from '../authorization/credit-limit-dialog.tsx';
import { readBilledAgain } from '../billing/read-billed.ts';
import { changeSale, currentSale, useCurrentSale } from '../current-sale.ts';
import { useIsAfterSaleUnderWay } from '../finished/after-sale.ts';
import { NoChargeQuestion, nothingPaid } from '../payment/no-charge-question.tsx';
import { PaymentDialog } from '../payment/payment-dialog.tsx';
import type { PixOnlineRequest } from '../payment/pix/pix-charge.ts';
import { usePixOnline } from '../payment/pix/use-pix-online.tsx';
import { chooseCustomer } from '../sale-customer.ts';
import { SaleCustomerDialogs } from '../sale-customer-dialogs.tsx';
import { calcPdvTotals, isBilledForNothing } from '../sale-in-progress.ts';
import { refuseCodes } from '../search/code-queue.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { useFinalizeSale } from './use-finalize-sale.ts';
import { payloadItem } from './venda-payload.ts';

interface CheckoutProps {
  isOpen: boolean;
  onClose: () => void;
  onSold: () => void;
  /** True from the opening of the payment until it is given up, or its change and receipt have been seen. */
  onPayingChange?: (isPaying: boolean) => void;
}

/** Takes the payment of the sale in progress. */
export function Checkout({ isOpen, onClose, onSold, onPayingChange }: CheckoutProps) {
  const sale = useCurrentSale();
  const { items, desconto, received, paymentMethod, cliente, pixCharge } = sale;
  const { subtotal, total } = calcPdvTotals(items, desconto);
  const [isChoosingCustomer, setChoosingCustomer] = useState(false);
  const { iniciarPixOnline, resumePixOnline, isPixOpen, modal: pixDialogs } = usePixOnline();
  const stockCheck = useSave();
  const { finalize, isFinalizing, creditLimit } = useFinalizeSale(isOpen, () => {
    onClose();
    onSold();
  });

  const isFree = isBilledForNothing(sale);
  /** Until it is saved, the question stays and keeps further articles out of the sale. */
  const isClosingFree = useRef(false);

  async function closeWithoutCharge() {
    if (isClosingFree.current) return;
    isClosingFree.current = true;
    await finalizeAsBilled([nothingPaid]).finally(() => {
      isClosingFree.current = false;
    });
  }

  const isGone = items.length === 0 && !isFinalizing;
  useEffect(() => {
    // Another tab has sold it.
    if (isOpen && isGone) onClose();
  }, [isOpen, isGone]);

  const isCharging = isOpen || isPixOpen;
  useLayoutEffect(() => (isCharging ? refuseCodes() : undefined), [isCharging]);

  const isPaying = useIsAfterSaleUnderWay() || isOpen || isPixOpen || isFinalizing;
  useEffect(() => void onPayingChange?.(isPaying), [isPaying]);

  useEffect(() => {
    const kept = currentSale.get().pixCharge;
    return kept ? resumePixOnline(pixRequest(kept.valorCentavos), kept) : undefined;
  }, [pixCharge?.created.gateway_payment_id]);

  /** While the customer was paying, another station may have billed or changed the same quote or service order. */
  async function finalizeAsBilled(payments: PagamentoVenda[]): Promise<boolean> {
    return (await readBilledAgain()) === 'same' && finalize(payments);
  }

  async function startPixOnline([payment]: PagamentoVenda[]) {
    if (!payment || (await readBilledAgain()) !== 'same') return;
    void stockCheck.run({
      write: () => demandStock(currentSale.get().items.map(payloadItem)),
      failure: 'Erro ao gerar PIX',
      onSaved() {
        onClose();
        iniciarPixOnline(pixRequest(payment.valor_centavos));
      },
    });
  }

  function pixRequest(valorCentavos: number): PixOnlineRequest {
    return {
      origemTipo: 'venda_pdv',
      origemId: `novo:${Date.now()}`,
      origemNome: 'a venda',
      valorCentavos,
      cliente: pixPayer(),
      onClienteAtualizado: keepPayerCpf,
      onKeep: (kept) => changeSale({ pixCharge: kept }),
      onPagamentoConfirmado: (paid) => finalize([paid]),
    };
  }

  return (
    <>
      {isOpen && isFree && (
        <NoChargeQuestion onConfirm={closeWithoutCharge} onClose={() => !isClosingFree.current && onClose()} />
      )}
      <PaymentDialog
        isOpen={isOpen && !isFree}
        onClose={onClose}
        subtotal={subtotal}
        total={total}
        discount={desconto}
        onDiscountChange={(desconto) => changeSale({ desconto })}
        paymentMethod={paymentMethod}
        onPaymentMethodChange={(paymentMethod) => changeSale({ paymentMethod })}
        receivedAmount={received}
        onReceivedAmountChange={(received) => changeSale({ received })}
        selectedCustomer={cliente}
        creditoClienteCentavos={cliente?.saldo_credito_centavos}
        showCustomerSelection={isChoosingCustomer}
        onShowCustomerSelection={setChoosingCustomer}
        isProcessing={isFinalizing || stockCheck.isSaving}
        onFinalizeSale={finalizeAsBilled}
        onStartPixOnline={startPixOnline}
      />
      <SaleCustomerDialogs
        isOpen={isChoosingCustomer}
        onOpenChange={setChoosingCustomer}
        onPick={chooseCustomer}
        keepsPickerUnderForm
      />
      <CreditLimitDialog {...creditLimit} />
      {pixDialogs}
    </>
  );
}

function pixPayer() {
  const { cliente, receiptCustomer } = currentSale.get();
  return {
    id: cliente?.id ?? null,
    nome: cliente?.nome || 'Consumidor Final',
    cpf_cnpj: cliente?.cpf || cliente?.cnpj || receiptCustomer.document,
    telefone: cliente?.telefone || null,
    email: cliente?.email || null,
  };
}

async function keepPayerCpf(cpf: string): Promise<void> {
  const { cliente, receiptCustomer } = currentSale.get();
  changeSale(cliente ? { cliente: { ...cliente, cpf } } : { receiptCustomer: { ...receiptCustomer, document: cpf } });
}
