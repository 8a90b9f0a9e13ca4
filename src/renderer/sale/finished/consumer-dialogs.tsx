import { useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { filledFields } from '../../data/filled-fields.ts';
import { atualizarConsumidorVenda, vincularClienteVenda } from '../../sales/vendas.ts';
import { toast } from '../../shell/ui/toast.ts';
import { ConfirmCustomerOnReceiptDialog } from '../consumer/confirm-customer-on-receipt-dialog.tsx';
import { CustomerOnReceiptDialog } from '../consumer/customer-on-receipt-dialog.tsx';
import { type FinishedSale, withCliente } from './finished-sale-record.ts';

interface ConsumerDialogsProps {
  sale: FinishedSale;
  /** Gets the sale with whom its receipt names; nothing when the cashier named nobody. */
  onEnd: (named?: FinishedSale) => void;
}

/** Puts a consumer on the receipt of a sale that was made without one. The receipt names them even if the server never hears of it. */
export function ConsumerDialogs({ sale, onEnd }: ConsumerDialogsProps) {
  const [step, setStep] = useState<'question' | 'typing' | 'picking' | 'registering'>('question');
  const [typed, setTyped] = useState(sale.receiptCustomer);

  function confirmTyped() {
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

  switch (step) {
    case 'question':
      return <ConfirmCustomerOnReceiptDialog open onNao={() => onEnd()} onSim={() => setStep('typing')} />;
    case 'typing':
      return (
        <CustomerOnReceiptDialog
          open
          manualCustomerName={typed.name}
          manualCustomerCpf={typed.document}
          manualCustomerAddress={typed.address}
          setManualCustomerName={(name) => setTyped({ ...typed, name })}
          setManualCustomerCpf={(document) => setTyped({ ...typed, document })}
          setManualCustomerAddress={(address) => setTyped({ ...typed, address })}
          onSelectRegisteredCustomer={() => setStep('picking')}
          onCancel={() => onEnd()}
          onConfirm={confirmTyped}
        />
      );
    case 'picking':
      return (
        <CustomerPickerDialog
          isOpen
          closeOnSelect={false}
          onConfirm={choose}
          onCreateCustomer={() => setStep('registering')}
          onOpenChange={() => onEnd()}
        />
      );
    case 'registering':
      return <CustomerFormDialog isOpen onCustomerSelect={choose} onClose={() => setStep('picking')} />;
  }
}
