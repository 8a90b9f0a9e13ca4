import { useQuery } from '@tanstack/react-query';
import { CirclePause, LoaderCircle, Trash2 } from 'lucide-react';
import { type SubmitEvent, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { formatReceiptDateTime } from '../../printing/receipt-dates.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { SettingsLoading } from '../frame/when-read.tsx';
import { criarPausaIfood, pausasIfoodQuery, removerPausaIfood } from './integracao-ifood.ts';
import type { PausaIfood } from './loja-ifood-record.ts';
import { StoreTabHeading } from './store-tab-heading.tsx';

/** Its times are on this device's clock. */
export const EMPTY_PAUSE = { description: '', start: '', end: '' };

/** The panel holds what is typed, so that it outlasts a look at another tab. */
interface TypedPauseProps {
  typed: typeof EMPTY_PAUSE;
  onTyped: (typed: typeof EMPTY_PAUSE) => void;
}

export function StorePauses({ typed, onTyped }: TypedPauseProps) {
  const { data: pauses, error: readError, isFetching, refetch } = useQuery(pausasIfoodQuery());
  const [writeError, setWriteError] = useState<string | null>(null);
  const creating = useSave();
  const removing = useSave();
  const error = writeError ?? (readError && !isFetching && apiErrorMessage(readError, 'Erro ao carregar pausas.'));

  function reload() {
    setWriteError(null);
    void refetch();
  }

  /** The list is read again: iFood may have taken the write all the same. */
  const tellFailure = (fallback: string) => (failure: unknown) => {
    setWriteError(apiErrorMessage(failure, fallback));
    void refetch();
  };

  function create() {
    setWriteError(null);
    void creating.run({
      write: async () => {
        const { description, start, end } = typed;
        const pause = await criarPausaIfood({
          description: description.trim(),
          start: instantOf(start),
          end: instantOf(end),
        });
        onTyped(EMPTY_PAUSE);
        if (pause?.id && pauses) changeList((list) => [pause, ...list.filter(({ id }) => id !== pause.id)]);
        else void refetch();
      },
      failure: tellFailure('Erro ao criar pausa.'),
    });
  }

  function remove(id: string) {
    setWriteError(null);
    void removing.run({
      row: id,
      write: async () => {
        await removerPausaIfood(id);
        changeList((list) => list.filter((pause) => pause.id !== id));
      },
      failure: tellFailure('Erro ao remover pausa.'),
    });
  }

  return (
    <>
      <PauseForm typed={typed} onTyped={onTyped} isCreating={creating.isSaving} onCreate={create} />
      {error && <Notice tone="danger">{error}</Notice>}
      <StoreTabHeading title="Pausas ativas" isLoading={isFetching} onReload={reload} />
      {isFetching && <SettingsLoading />}
      {!isFetching && pauses?.length === 0 && <p className="text-ink-muted">Nenhuma pausa ativa no momento.</p>}
      <ul hidden={isFetching} className="divide-y divide-line">
        {pauses?.map((pause, position) => (
          <PauseRow key={pause.id ?? position} pause={pause} isRemoving={removing.isSavingRow} onRemove={remove} />
        ))}
      </ul>
    </>
  );
}

const instantOf = (localTime: string) => new Date(localTime).toISOString();

function changeList(change: (list: PausaIfood[]) => PausaIfood[]): void {
  queryClient.setQueryData(pausasIfoodQuery().queryKey, (list) => list && change(list));
}

function PauseForm({
  typed,
  onTyped,
  isCreating,
  onCreate,
}: TypedPauseProps & { isCreating: boolean; onCreate: () => void }) {
  const isComplete = Boolean(typed.description.trim() && typed.start && typed.end);
  function submit(event: SubmitEvent) {
    event.preventDefault();
    onCreate();
  }

  return (
    <form
      noValidate
      onSubmit={submit}
      className="grid items-end gap-3 rounded-card bg-canvas p-4 sm:grid-cols-2 lg:grid-cols-[1fr_1fr_auto]"
    >
      <h3 className="col-span-full text-base font-semibold">Nova pausa</h3>
      <div className="col-span-full">
        <TextField
          aria-label="Motivo da pausa"
          placeholder="Motivo da pausa (ex: Falta de ingredientes)"
          value={typed.description}
          onChange={(event) => onTyped({ ...typed, description: event.target.value })}
        />
      </div>
      <Field label="Início" required>
        <DateField withTime value={typed.start} onValueChange={(start) => onTyped({ ...typed, start })} />
      </Field>
      <Field label="Fim" required>
        <DateField withTime value={typed.end} onValueChange={(end) => onTyped({ ...typed, end })} />
      </Field>
      <Button
        type="submit"
        variant="confirm"
        icon={<CirclePause />}
        disabled={!isComplete}
        busy={isCreating && 'Criando...'}
        className="max-lg:col-span-full"
      >
        Criar pausa
      </Button>
    </form>
  );
}

interface PauseRowProps {
  pause: PausaIfood;
  isRemoving: (id: string) => boolean;
  onRemove: (id: string) => void;
}

function PauseRow({ pause: { id, description, start, end }, isRemoving, onRemove }: PauseRowProps) {
  const times = [start && `Início: ${formatReceiptDateTime(start)}`, end && `Fim: ${formatReceiptDateTime(end)}`];
  return (
    <li className="flex items-center gap-3 py-2">
      <div className="min-w-0 flex-1">
        <p className="font-medium wrap-anywhere">{description}</p>
        <p className="text-ink-muted">{times.filter(Boolean).join(' • ')}</p>
      </div>
      {id && (
        <IconButton label="Remover pausa" disabled={isRemoving(id)} onClick={() => onRemove(id)}>
          {isRemoving(id) ? <LoaderCircle className="animate-spin" /> : <Trash2 />}
        </IconButton>
      )}
    </li>
  );
}
