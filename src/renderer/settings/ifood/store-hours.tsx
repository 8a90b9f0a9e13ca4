import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { useTypedWork } from '../../shell/typed-work.ts';
import { bringIntoView } from '../../shell/ui/bring-into-view.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { SettingsLoading } from '../frame/when-read.tsx';
import { horariosIfoodQuery, salvarHorariosIfood } from './integracao-ifood.ts';
import { IFOOD_WEEKDAYS } from './loja-ifood-record.ts';
import { StoreDayRow } from './store-day-row.tsx';
import { StoreTabHeading } from './store-tab-heading.tsx';
import { fromIfoodShifts, hoursProblem, type IfoodWeekHours, toIfoodShifts } from './week-hours.ts';

/** The store's hours on iFood, which live apart from the company's own. */
export function StoreHours() {
  const { week, setWeek, isLoading, reload, save, isSaving, isSaved, error } = useStoreHours();
  return (
    <>
      <StoreTabHeading title="Horários de funcionamento" isLoading={isLoading} onReload={reload} />
      {isLoading && <SettingsLoading />}
      {!isLoading && !week && <ErrorState title="Erro ao carregar" description={error} onRetry={reload} />}
      {!isLoading && week && (
        <>
          <div className="divide-y divide-line">
            {IFOOD_WEEKDAYS.map(({ key, label }) => (
              <StoreDayRow
                key={key}
                label={label}
                day={week[key]}
                onChange={(day) => setWeek({ ...week, [key]: day })}
              />
            ))}
          </div>
          <div className="flex gap-3 max-md:flex-col md:items-start md:justify-end">
            {error && (
              <Notice ref={bringIntoView} tone="danger" className="flex-1">
                {error}
              </Notice>
            )}
            {isSaved && (
              <Notice tone="success" className="flex-1">
                Horários salvos com sucesso.
              </Notice>
            )}
            <SaveButton loading={isSaving} onSave={() => save(week)} className="max-md:order-first">
              Salvar horários
            </SaveButton>
          </div>
        </>
      )}
    </>
  );
}

function useStoreHours() {
  const { data: shifts, dataUpdatedAt: readAt, isFetching, refetch, error: readError } = useQuery(horariosIfoodQuery());
  const [edited, setEdited] = useState<{ readAt: number; week: IfoodWeekHours }>();
  const [isUnsaved, setUnsaved] = useState(false);
  const [outcome, setOutcome] = useState<{ isSaved?: boolean; error?: string }>();
  const saving = useSave();
  useTypedWork(isUnsaved && edited?.readAt === readAt);

  useEffect(() => {
    if (!outcome?.isSaved) return;
    const timer = setTimeout(() => setOutcome({}), 3000);
    return () => clearTimeout(timer);
  }, [outcome]);

  function reload() {
    setOutcome(undefined);
    void refetch();
  }

  function save(week: IfoodWeekHours) {
    const problem = hoursProblem(week);
    if (problem) return setOutcome({ error: problem });
    setOutcome({});
    void saving.run({
      write: () => salvarHorariosIfood(toIfoodShifts(week)),
      onSaved() {
        setOutcome({ isSaved: true });
        setUnsaved(false);
      },
      failure: (failure) => setOutcome({ error: apiErrorMessage(failure, 'Erro ao salvar horários.') }),
    });
  }

  const readFailure = readError ? apiErrorMessage(readError, 'Erro ao carregar horários.') : undefined;
  return {
    /** Absent until it has been read. A newer reading drops what was edited. */
    week: edited?.readAt === readAt ? edited.week : shifts && fromIfoodShifts(shifts),
    setWeek(week: IfoodWeekHours): void {
      setEdited({ readAt, week });
      setUnsaved(true);
    },
    isLoading: isFetching,
    reload,
    save,
    isSaving: saving.isSaving,
    isSaved: outcome?.isSaved,
    error: outcome ? outcome.error : readFailure,
  };
}
