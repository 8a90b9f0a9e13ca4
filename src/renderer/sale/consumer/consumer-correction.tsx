import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { atualizarConsumidorVenda, vincularClienteVenda } from '../../sales/vendas.ts';
import { useSave } from '../../shell/form/use-save.ts';
import type { ReceiptCustomer } from '../receipt-customer-record.ts';
import { ConsumerForm, type NamedConsumer } from './consumer-question.tsx';

interface ConsumerCorrectionProps {
  vendaId: string;
  known: ReceiptCustomer;
  onCorrected: (consumer: ReceiptCustomer) => void;
  onClose: () => void;
}

/** For a sale whose consumer has a document that the tax authority would refuse, before its note is sent. */
export function ConsumerCorrection({ vendaId, known, onCorrected, onClose }: ConsumerCorrectionProps) {
  const { run, isSaving } = useSave();

  async function save({ name, document, address, clienteId }: NamedConsumer) {
    await atualizarConsumidorVenda(vendaId, {
      cpf_consumidor: document || null,
      nome_consumidor: name || null,
      // The lists of sales don't tell the address: it stays unless another one is typed.
      endereco_consumidor: address || undefined,
    });
    if (clienteId) await vincularClienteVenda(vendaId, clienteId);
  }

  return (
    <ConsumerForm
      known={known}
      isSaving={isSaving}
      onConfirm={(consumer) =>
        run({
          write: () => save(consumer),
          failure: 'Os dados do cliente não foram salvos na venda',
          refresh: refreshAfterSale,
          onSaved: () => onCorrected(consumer),
        })
      }
      onCancel={onClose}
    />
  );
}
