import { ArrowLeftRight, Check } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { refusedWithoutServer } from '../../shell/needs-server.ts';
import { Button } from '../../shell/ui/button.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { ChangeComandaTableModal } from '../details/change-comanda-table-modal.tsx';
import { useMesaWording } from '../use-mesa-wording.ts';
import { batchTotal, canBillTogether } from './batch.ts';
import { BatchClosing } from './batch-closing.tsx';

interface SelectionActionsProps {
  mesa: Mesa;
  selected: readonly Comanda[];
  /** They were moved or billed. */
  onDone: () => void;
}

/** The bar of the ticked comandas, and the dialogs that move them or bill them together. */
export function SelectionActions({ mesa, selected, onDone }: SelectionActionsProps) {
  const { Mesa } = useMesaWording();
  const { temPermissao } = usePermissions();
  const [dialog, setDialog] = useState<'move' | 'bill' | null>(null);
  const count = selected.length;
  const total = batchTotal(selected);
  if (dialog && count === 0) setDialog(null);

  function bill() {
    if (!refusedWithoutServer('Faturar comandas juntas')) setDialog('bill');
  }

  return (
    <>
      {count > 0 && (
        <div className="flex shrink-0 flex-wrap items-center gap-2 bg-accent-soft px-5 py-3 max-sm:[&>button]:h-12 max-sm:[&>button]:grow">
          <p className="flex grow items-baseline justify-between gap-x-3 text-accent-ink max-sm:w-full sm:flex-col">
            <span>{count === 1 ? '1 comanda selecionada' : `${count} comandas selecionadas`}</span>
            {total > 0 && <strong className="money text-base font-semibold">Total: {formatCentavos(total)}</strong>}
          </p>
          {temPermissao('comandas:trocar_mesa') && (
            <Button icon={<ArrowLeftRight />} onClick={() => setDialog('move')}>
              {`Mudar de ${Mesa} (${count})`}
            </Button>
          )}
          {temPermissao('comandas:fechar') && canBillTogether(selected) && (
            <Button variant="confirm" icon={<Check />} onClick={bill}>
              Faturar selecionadas
            </Button>
          )}
        </div>
      )}
      <ChangeComandaTableModal
        isOpen={dialog === 'move'}
        moved={{ comandaIds: selected.map(({ id }) => id), mesa_id: mesa.id, mesa_numero: mesa.numero }}
        onSuccess={onDone}
        onClose={() => setDialog(null)}
      />
      <BatchClosing
        isOpen={dialog === 'bill'}
        mesa={mesa}
        selected={selected}
        onBilled={onDone}
        onClose={() => setDialog(null)}
      />
    </>
  );
}
