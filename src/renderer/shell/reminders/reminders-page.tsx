import { useQuery } from '@tanstack/react-query';
import { BellPlus, CalendarDays } from 'lucide-react';
import { useState } from 'react';
import { localDay } from '../../data/days.ts';
import { AppSidebar } from '../app-sidebar.tsx';
import { PageHeader } from '../page/page-header.tsx';
import { Button } from '../ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../ui/dialogs/confirmation.tsx';
import { Notice } from '../ui/notice.tsx';
import { PageButton } from '../ui/tables/page-button.tsx';
import { lembretesQuery } from './lembretes.ts';
import type { Reminder } from './lembretes-record.ts';
import { ReminderDayPanel } from './reminder-day-panel.tsx';
import { reminderOccursOn } from './reminder-days-rules.ts';
import { ReminderFormModal } from './reminder-form-modal.tsx';
import { ReminderMonth } from './reminder-month.tsx';
import { useDeletedReminder } from './use-reminder-changes.ts';

/** What the form is open for: a reminder, or a new one on a day. */
type Edited = { reminder: Reminder } | { reminder: null; day: string };

export function RemindersPage() {
  const { data: reminders = noReminders, isPending, isError, isFetching, refetch } = useQuery(lembretesQuery());
  const [month, setMonth] = useState(() => new Date(new Date().getFullYear(), new Date().getMonth(), 1));
  const [chosenDay, setChosenDay] = useState<Date | null>(null);
  const [isDayOpen, setIsDayOpen] = useState(false);
  const [edited, setEdited] = useState<Edited | null>(null);
  const [toDelete, setToDelete] = useState<Reminder | null>(null);
  const deletion = useDeletedReminder();

  function openForm(next: Edited) {
    setIsDayOpen(false);
    setEdited(next);
  }

  return (
    <div className="flex h-dvh">
      <AppSidebar />
      <div className="flex min-w-0 flex-1 flex-col">
        <PageHeader
          icon={CalendarDays}
          title="Lembretes"
          subtitle="Planejamento e lembretes por dia"
          actions={
            <PageButton
              variant="primary"
              icon={<BellPlus />}
              onClick={() => openForm({ reminder: null, day: localDay(new Date()) })}
            >
              Novo lembrete
            </PageButton>
          }
        />
        <main className="flex min-h-0 flex-1 flex-col gap-3 p-3 md:px-6 md:py-4">
          {isError && (
            <Notice tone="danger">
              <div className="flex items-center justify-between gap-3">
                Não foi possível carregar os lembretes.
                <Button size="sm" busy={isFetching} onClick={() => refetch()}>
                  Tentar Novamente
                </Button>
              </div>
            </Notice>
          )}
          <ReminderMonth
            month={month}
            onMonthChange={setMonth}
            reminders={reminders}
            isLoading={isPending}
            chosenDay={chosenDay}
            onChooseDay={(day) => {
              setChosenDay(day);
              setIsDayOpen(true);
            }}
          />
        </main>
      </div>

      {chosenDay && (
        <ReminderDayPanel
          day={chosenDay}
          reminders={reminders.filter((reminder) => reminderOccursOn(reminder, chosenDay))}
          open={isDayOpen}
          onClose={() => setIsDayOpen(false)}
          onCreate={() => openForm({ reminder: null, day: localDay(chosenDay) })}
          onEdit={(reminder) => openForm({ reminder })}
          onDelete={setToDelete}
        />
      )}
      {edited && <ReminderFormModal {...edited} onClose={() => setEdited(null)} />}
      <Confirmation
        open={toDelete !== null}
        onOpenChange={(open) => !open && !deletion.isPending && setToDelete(null)}
        title="Excluir lembrete"
        description="Tem certeza que deseja excluir este lembrete? Esta ação não pode ser desfeita."
      >
        <ConfirmationCancel disabled={deletion.isPending}>Cancelar</ConfirmationCancel>
        <Button
          variant="danger"
          busy={deletion.isPending && 'Excluindo...'}
          onClick={() => toDelete && deletion.mutate(toDelete.id, { onSettled: () => setToDelete(null) })}
        >
          Excluir
        </Button>
      </Confirmation>
    </div>
  );
}

const noReminders: Reminder[] = [];
