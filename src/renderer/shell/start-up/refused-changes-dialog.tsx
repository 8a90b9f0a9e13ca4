import { useQuery } from '@tanstack/react-query';
import { RefreshCw, Trash2 } from 'lucide-react';
import { formatDateTimeBR } from '../../data/dates.ts';
import { queryClient } from '../../data/query-client.ts';
import { dropRefusedChange, listRefusedChanges, repeatRefusedChange } from '../../data/sync/refused-list.ts';
import { useSave } from '../form/use-save.ts';
import { Button } from '../ui/button.tsx';
import { Dialog } from '../ui/dialogs/dialog.tsx';
import { DialogBody } from '../ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../ui/dialogs/dialog-header.tsx';

const refusedChangesKey = ['alteracoes-recusadas'];

/** Each change can be sent again; the edit of a record can also be given up for what the server has. */
export function RefusedChangesDialog({ onClose }: { onClose: () => void }) {
  const { data: changes = [], isPending } = useQuery({ queryKey: refusedChangesKey, queryFn: listRefusedChanges });
  const settling = useSave();
  const refresh = () => queryClient.invalidateQueries();

  return (
    <Dialog open onOpenChange={onClose}>
      <DialogHeader title="Alterações recusadas" subtitle="O servidor não aceitou o que foi feito sem conexão" />
      <DialogBody>
        {changes.length === 0 && !isPending && <p className="text-ink-muted">Nenhuma alteração recusada.</p>}
        <ul className="divide-y divide-line">
          {changes.map((change) => (
            <li key={change.id} className="flex flex-col gap-2 py-3 sm:flex-row sm:items-center">
              <div className="min-w-0 flex-1">
                <p className="font-medium">{change.title}</p>
                <p className="text-ink-muted">
                  {formatDateTimeBR(change.madeAt)} · {change.reason}
                </p>
              </div>
              <Button
                icon={<RefreshCw />}
                busy={settling.isSavingRow(change.id) && 'Aguarde...'}
                onClick={() =>
                  settling.run({
                    row: change.id,
                    write: () => repeatRefusedChange(change),
                    success: 'Alteração enviada',
                    failure: 'O servidor recusou de novo',
                    refresh,
                  })
                }
              >
                Repetir
              </Button>
              {change.mayBeDropped && (
                <Button
                  icon={<Trash2 />}
                  disabled={settling.isSavingRow(change.id)}
                  onClick={() =>
                    settling.run({
                      row: change.id,
                      write: () => dropRefusedChange(change),
                      success: 'Alteração descartada',
                      refresh,
                    })
                  }
                >
                  Descartar
                </Button>
              )}
            </li>
          ))}
        </ul>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
      </DialogFooter>
    </Dialog>
  );
}
