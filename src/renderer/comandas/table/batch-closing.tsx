import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { isUnanswered } from '../../data/network-failure.ts';
import { changeText } from '../../sale/payment/change-text.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { CloseComandaModal } from '../closing/close-comanda-modal.tsx';
import { fecharComandasLote } from '../comanda-fechamento.ts';
import type { ComandaAdicionais, ComandaPagamento, VendaDaComanda } from '../comanda-fechamento-record.ts';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { refreshAfterClosing } from '../refresh-comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { batchComanda } from './batch.ts';
import { BatchSuccess } from './batch-success.tsx';

interface BatchClosingProps {
  isOpen: boolean;
  onClose: () => void;
  mesa: Mesa;
  /** In the order of ticking. */
  selected: readonly Comanda[];
  onBilled: () => void;
}

/** Bills several comandas of a table into one sale. */
export function BatchClosing({ isOpen, onClose, mesa, selected, onBilled }: BatchClosingProps) {
  const { Mesa } = useMesaWording();
  const [billed, setBilled] = useState<{ venda?: VendaDaComanda } | null>(null);
  const saving = useSave();

  function bill(_batchId: string, pagamentos: readonly ComandaPagamento[], adicionais: ComandaAdicionais) {
    const comanda_ids = selected.map(({ id }) => id);
    return saving.run({
      write: (once) => fecharComandasLote(once({ comanda_ids, pagamentos, adicionais })),
      success: [
        'Comandas faturadas',
        `${changeText(pagamentos)}As comandas selecionadas foram convertidas em uma unica venda.`,
      ],
      failure: (error) =>
        toast.error(
          'Erro ao faturar comandas',
          isUnanswered(error)
            ? 'Confira se elas ainda estão abertas antes de tentar de novo.'
            : apiErrorMessage(error, 'Erro ao faturar comandas selecionadas.'),
        ),
      refresh: refreshAfterClosing,
      onSaved(answer) {
        onClose();
        onBilled();
        setBilled(answer);
      },
    });
  }

  return (
    <>
      <CloseComandaModal
        isOpen={isOpen}
        comanda={batchComanda(mesa, Mesa, selected)}
        isLoading={saving.isSaving}
        onFechar={bill}
        onClose={onClose}
      />
      {billed && <BatchSuccess venda={billed.venda} onClose={() => setBilled(null)} />}
    </>
  );
}
