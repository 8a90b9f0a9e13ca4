import { useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { filledFields } from '../../data/filled-fields.ts';
import { atualizarConsumidorVenda, vincularClienteVenda } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { ConsumerQuestion } from '../consumer/consumer-question.tsx';
import type { ReceiptCustomer } from '../receipt-customer-record.ts';
import { type FinishedSale, withCliente } from './finished-sale-record.ts';

interface ConsumerDialogsProps {
  sale: FinishedSale;
  /** Gets the sale with whom its receipt names; nothing when the cashier named nobody. */
  onEnd: (named?: FinishedSale) => void;
}

/** Puts a consumer on the receipt of a sale that was made without one. The receipt names them even if the server never hears of it. */
export function ConsumerDialogs({ sale, onEnd }: ConsumerDialogsProps) {
  function confirmTyped(typed: ReceiptCustomer) {
    const { name, document, address } = typed;
    const consumidor = filledFields({ cpf_consumidor: document, nome_consumidor: name, endereco_consumidor: address });
    if (name || document || address) atualizarConsumidorVenda(sale.venda.id, consumidor).catch(() => undefined);
    onEnd({ ...sale, receiptCustomer: typed });
  }

  function choose(cliente: Cliente) {
    const named = withCliente(sale, cliente);
    vincularClienteVenda(sale.venda.id, cliente.id).catch(() => undefined);
    toast.success('Cliente selecionado', `${named.receiptCustomer.name} adicionado ao cupom`);
    onEnd(named);
  }

  const nameNobody = () => onEnd();
  return (
    <ConsumerQuestion
      known={sale.receiptCustomer}
      picker={<RegisteredCustomerChoice onChoose={choose} onClose={nameNobody} />}
      onNo={nameNobody}
      onCancel={nameNobody}
      onConfirm={confirmTyped}
    />
  );
}

function RegisteredCustomerChoice({
  onChoose,
  onClose,
}: {
  onChoose: (cliente: Cliente) => void;
  onClose: () => void;
}) {
  const [isRegistering, setRegistering] = useState(false);
  if (isRegistering)
    return <CustomerFormDialog isOpen onCustomerSelect={onChoose} onClose={() => setRegistering(false)} />;
  return (
    <CustomerPickerDialog
      isOpen
      closeOnSelect={false}
      onConfirm={onChoose}
      onCreateCustomer={() => setRegistering(true)}
      onOpenChange={onClose}
    />
  );
}
