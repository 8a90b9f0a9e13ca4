import { useState } from 'react';
import { toastApiError } from '../../../data/api-error.ts';
import { filledFields } from '../../../data/filled-fields.ts';
import { ConsumerQuestion, type NamedConsumer } from '../../../sale/consumer/consumer-question.tsx';
import { noReceiptCustomer } from '../../../sale/receipt-customer-record.ts';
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
  const [isAsking, setAsking] = useState(false);
  const [destination, setDestination] = useState<ReceiptDestination>();
  const [named, setNamed] = useState<NamedConsumer>(noReceiptCustomer);
  const { run, isSaving } = useSave();

  /** After a failure the choice is offered again. */
  function print(destino: ReceiptDestination, consumer?: NamedConsumer) {
    setAsking(false);
    if (consumer) setNamed(consumer);
    setDestination(destino);
    void run({
      async write() {
        if (consumer) await saveConsumer(sale.id, consumer);
        return printSale(sale, destino, consumer);
      },
      onSaved: (isDone) => isDone && onEnd(true),
    });
  }

  if (isAsking) {
    return (
      <ConsumerQuestion
        known={named}
        onNo={() => print('impressora')}
        onConfirm={(consumer) => print('impressora', consumer)}
        onCancel={() => print('impressora')}
        onDismiss={() => onEnd(false)}
      />
    );
  }
  return (
    <ReceiptDialog
      numero={sale.numero_venda}
      busyWith={isSaving ? destination : undefined}
      onChoose={(destino) => (destino === 'pdf' || namesBuyer(sale) ? print(destino) : setAsking(true))}
      onClose={() => onEnd(false)}
    />
  );
}

function namesBuyer(sale: ReceiptSubject): boolean {
  return Boolean(
    sale.cliente || sale.clienteNome || sale.nomeConsumidor || sale.clienteDocumento || sale.cpfConsumidor,
  );
}

/** The receipt is printed also when this fails. */
async function saveConsumer(vendaId: string, { name, document, address, clienteId }: NamedConsumer) {
  const consumidor = filledFields({ nome_consumidor: name, cpf_consumidor: document, endereco_consumidor: address });
  const failures: unknown[] = [];
  const note = (failure: unknown) => failures.push(failure);
  if (name || document || address) await atualizarConsumidorVenda(vendaId, consumidor).catch(note);
  if (clienteId) await vincularClienteVenda(vendaId, clienteId).catch(note);
  if (failures.length > 0) toastApiError(toast.error, failures[0], 'Os dados do cliente não foram salvos na venda');
  refreshAfterSale();
}
