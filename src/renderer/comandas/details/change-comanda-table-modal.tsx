/*
 * Moves one comanda, or several of the same table, to another table picked from a grid. The choice
 * is held as an id and looked up in the current list of tables at each render, and the save button
 * depends on that lookup. Confirming sends the moves through `moveDishes`, then clears the choice,
 * closes the modal and tells the parent.
 */
import { useQuery } from '@tanstack/react-query';
import { ArrowLeftRight, Check } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { classes } from '../../shell/ui/classes.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { softTone, solidTone } from '../../shell/ui/tone.ts';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { trocarMesaComandasLote } from '../comandas.ts';
import { moveDishes } from '../kitchen/change-dishes.ts';
import { mesasQuery } from '../mesas.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { MESA_STATUS_STYLES, shownMesaStatus } from '../status-styles.ts';
import { useMesaWording } from '../use-mesa-wording.ts';

interface ChangeComandaTableModalProps {
  isOpen: boolean;
  onClose: () => void;
  /** One comanda, or the selected ones of a table. */
  moved: Comanda | MovedBatch;
  /**
   * Called after `onClose`, and only when the move was saved.
   */
  onSuccess?: () => void;
}

/**
 * The table fields are shared by the whole batch; `comandaIds` is what tells a batch from a single
 * comanda.
 */
interface MovedBatch extends Pick<Comanda, 'mesa_id' | 'mesa_numero'> {
  comandaIds: readonly string[];
}

/** A table that was chosen and not confirmed is still chosen at the next opening. */
export function ChangeComandaTableModal({ isOpen, onClose, moved, onSuccess }: ChangeComandaTableModalProps) {
  const { Mesa, mesa, artigo, isLodging } = useMesaWording();
  // The component can stay mounted while closed, so the tables are asked for only while it is
  // open.
  const mesas = useQuery({ ...mesasQuery(), enabled: isOpen });
  // Undefined until the tables are read, which keeps "not read yet" apart from "none available".
  // Tables under maintenance are dropped; any other status, an occupied one included, stays on
  // offer.
  const offered = mesas.data?.filter(({ status }) => status !== 'manutencao');
  const [chosenId, setChosenId] = useState<string | null>(null);
  // A remembered id counts only while its table is on offer and isn't the current one. If table 7
  // was chosen and has since gone into maintenance, or the comanda already sits there, nothing is
  // chosen and saving is disabled.
  const chosen = offered?.find(({ id }) => id === chosenId && id !== moved.mesa_id);
  const saving = useSave();
  const isBatch = 'comandaIds' in moved;
  // From here on a single comanda is a batch of one, and both take the same path.
  const comandaIds = isBatch ? moved.comandaIds : [moved.id];

  function move(to: Mesa) {
    const what = isBatch ? `${comandaIds.length} comanda(s) movida(s)` : 'Comanda movida';
    void saving.run({
      // The tables are changed one request at a time, so after a failure part of a batch may
      // already be at the new table.
      write: () => moveDishes(comandaIds, () => trocarMesaComandasLote(comandaIds, to.id)),
      success: [`${Mesa} alterada com sucesso!`, `${what} para ${artigo} ${mesa} ${to.numero}`],
      failure: (error) => toast.error(`Erro ao trocar ${mesa}`, apiErrorMessage(error, 'Erro inesperado')),
      refresh: refreshComandas,
      // The choice is cleared first because closing doesn't necessarily unmount the modal;
      // otherwise the old choice would return at the next opening.
      onSaved() {
        setChosenId(null);
        onClose();
        onSuccess?.();
      },
    });
  }

  // A batch carries only the table's number, so the name is added for a single comanda alone.
  const currentName = !isBatch && moved.mesa_nome ? ` · ${moved.mesa_nome}` : '';
  return (
    <FormModal
      isOpen={isOpen}
      size="sm"
      headerIcon={<ArrowLeftRight />}
      title={`Mudar de ${Mesa}`}
      subtitle={isBatch ? `${comandaIds.length} comanda(s) selecionada(s)` : `Comanda #${moved.numero}`}
      saveText={`Mudar de ${Mesa}`}
      loading={saving.isSaving}
      disabled={!chosen}
      onSave={() => chosen && move(chosen)}
      onClose={onClose}
    >
      <p className="rounded-card bg-canvas px-4 py-2.5 text-ink-muted">
        Atual:{' '}
        <strong className="font-medium text-ink">
          {moved.mesa_numero ? `${Mesa} ${moved.mesa_numero}${currentName}` : `Balcão (sem ${mesa})`}
        </strong>
      </p>
      <h3 className="mt-4 mb-2 font-semibold">{`Escolher ${artigo} nov${artigo} ${mesa}`}</h3>
      {!offered && mesas.isError && <ErrorState onRetry={() => void mesas.refetch()} />}
      {offered?.length === 0 && (
        <p className="py-6 text-center text-ink-muted">{`${isLodging ? 'Nenhum' : 'Nenhuma'} ${mesa} disponível`}</p>
      )}
      <div className="grid grid-cols-3 gap-2">
        {mesas.isPending && repeat(6, (index) => <SkeletonBlock key={index} className="h-16 animate-pulse" />)}
        {offered?.map((table) => (
          <MesaChoice
            key={table.id}
            table={table}
            title={`${Mesa} ${table.numero}`}
            isCurrent={table.id === moved.mesa_id}
            isChosen={table === chosen}
            onChoose={() => setChosenId(table.id)}
          />
        ))}
      </div>
    </FormModal>
  );
}

interface MesaChoiceProps {
  table: Mesa;
  title: string;
  isCurrent: boolean;
  isChosen: boolean;
  onChoose: () => void;
}

/**
 * The current table stays in the grid, greyed and disabled, so that staff can see where they are.
 */
function MesaChoice({ table, title, isCurrent, isChosen, onChoose }: MesaChoiceProps) {
  // Colour and label come from the status as shown, which `shownMesaStatus` derives from the
  // table. The label is also read out, as the dot tells the status by colour alone.
  const { tone, label } = MESA_STATUS_STYLES[shownMesaStatus(table)];
  return (
    <button
      type="button"
      title={title}
      aria-label={`${title}, ${label}`}
      aria-pressed={isChosen}
      disabled={isCurrent}
      className={classes(
        'h-16 min-w-0 rounded-card border-2 border-transparent px-2.5 text-left disabled:bg-sunken disabled:text-ink-faint aria-pressed:border-accent',
        softTone[tone],
      )}
      onClick={onChoose}
    >
      <span className="flex items-center gap-1.5">
        <span className={classes('size-2 shrink-0 rounded-full', solidTone[isCurrent ? 'neutral' : tone])} />
        <span className="flex-1 truncate text-lg leading-6 font-semibold">{table.numero}</span>
        {isChosen && <Check className="size-4 shrink-0 text-accent" strokeWidth={3} />}
      </span>
      <span className="block truncate text-xs">{table.nome}</span>
    </button>
  );
}
