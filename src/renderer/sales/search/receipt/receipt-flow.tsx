import { useState } from 'react';
import type { Cliente } from '../../../customers/cliente-record.ts';
import { readMainAddress } from '../../../customers/main-address.ts';
import { CustomerPickerDialog } from '../../../customers/picker/customer-picker-dialog.tsx';
import { toastApiError } from '../../../data/api-error.ts';
import { filledFields } from '../../../data/filled-fields.ts';
import { ConfirmCustomerOnReceiptDialog } from '../../../sale/consumer/confirm-customer-on-receipt-dialog.tsx';
import { CustomerOnReceiptDialog } from '../../../sale/consumer/customer-on-receipt-dialog.tsx';
import { noReceiptCustomer, type ReceiptCustomer, receiptCustomerOf } from '../../../sale/receipt-customer-record.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { ReceiptDestination } from '../../print-receipt.ts';
import { refreshAfterSale } from '../../refresh-after-sale.ts';
import { atualizarConsumidorVenda, vincularClienteVenda } from '../../vendas.ts';
import { printSale, type ReceiptSubject } from './print-sale.ts';
import { ReceiptDialog } from './receipt-dialog.tsx';

interface ReceiptFlowProps {
  sale: ReceiptSubject;
  /** Gets whether the receipt was printed or saved. */
  onEnd: (isDone: boolean) => void;
}

/** Offers to print or save a sale's receipt. Before a sale that names nobody is printed, it asks for the consumer. */
export function ReceiptFlow({ sale, onEnd }: ReceiptFlowProps) {
  const [step, setStep] = useState<'choosing' | 'question' | 'typing' | 'picking'>('choosing');
  const [destination, setDestination] = useState<ReceiptDestination>();
  const [typed, setTyped] = useState(noReceiptCustomer);
  const [pickedId, setPickedId] = useState<string>();
  const { run, isSaving } = useSave();

  /** After a failure the choice is offered again. */
  function print(destino: ReceiptDestination, consumer?: ReceiptCustomer) {
    setStep('choosing');
    setDestination(destino);
    void run({
      async write() {
        if (consumer) await saveConsumer(sale.id, consumer, pickedId);
        return printSale(sale, destino, consumer);
      },
      onSaved: (isDone) => isDone && onEnd(true),
    });
  }

  async function pick(cliente: Cliente) {
    const picked = receiptCustomerOf(cliente);
    setTyped(picked);
    setPickedId(cliente.id);
    const address = await readMainAddress(cliente.id);
    // What was typed or picked meanwhile stays.
    setTyped((shown) => (shown === picked ? { ...picked, address } : shown));
  }

  switch (step) {
    case 'choosing':
      return (
        <ReceiptDialog
          numero={sale.numero_venda}
          busyWith={isSaving ? destination : undefined}
          onChoose={(destino) => (destino === 'pdf' || namesBuyer(sale) ? print(destino) : setStep('question'))}
          onClose={() => onEnd(false)}
        />
      );
    case 'question':
      return <ConfirmCustomerOnReceiptDialog open onNao={() => print('impressora')} onSim={() => setStep('typing')} />;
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
          onConfirm={() => print('impressora', typed)}
          onCancel={() => print('impressora')}
          onDismiss={() => onEnd(false)}
        />
      );
    case 'picking':
      return <CustomerPickerDialog isOpen onConfirm={pick} onOpenChange={() => setStep('typing')} />;
  }
}

function namesBuyer(sale: ReceiptSubject): boolean {
  return Boolean(
    sale.cliente || sale.clienteNome || sale.nomeConsumidor || sale.clienteDocumento || sale.cpfConsumidor,
  );
}

/** The receipt is printed also when this fails. */
async function saveConsumer(vendaId: string, { name, document, address }: ReceiptCustomer, clienteId?: string) {
  const consumidor = filledFields({ nome_consumidor: name, cpf_consumidor: document, endereco_consumidor: address });
  const failures: unknown[] = [];
  const note = (failure: unknown) => failures.push(failure);
  if (name || document || address) await atualizarConsumidorVenda(vendaId, consumidor).catch(note);
  if (clienteId) await vincularClienteVenda(vendaId, clienteId).catch(note);
  if (failures.length > 0) toastApiError(toast.error, failures[0], 'Os dados do cliente não foram salvos na venda');
  refreshAfterSale();
}
