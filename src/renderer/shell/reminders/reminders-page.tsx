import { useQuery } from '@tanstack/react-query';
import { BellPlus, CalendarDays } from 'lucide-react';
import { useMemo, useState } from 'react';
import { localDay } from '../../data/days.ts';
import { useSave } from '../form/use-save.ts';
import { FailedReadNotice } from '../page/list-states.tsx';
import { PageButton } from '../page/page-button.tsx';
import { PageFrame } from '../page/page-frame.tsx';
import { PageHeader } from '../page/page-header.tsx';
import { Button } from '../ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../ui/dialogs/confirmation.tsx';
import { monthOf } from '../ui/fields/calendar-days.ts';
import { toast } from '../ui/toast.ts';
import { useDeviceDay } from '../use-business-day.ts';
import { changedByReminder } from './changed-by-reminder.ts';
import { excluirLembrete, lembretesQuery } from './lembretes.ts';
import type { Reminder } from './lembretes-record.ts';
import { ReminderDayPanel } from './reminder-day-panel.tsx';
import { reminderOccursOn } from './reminder-days-rules.ts';
import { ReminderFormModal } from './reminder-form-modal.tsx';
import { ReminderMonth } from './reminder-month.tsx';

/** What the form is open for: a reminder, or a new one on a day. */
type Edited = { reminder: Reminder } | { reminder: null; day: string };

export function RemindersPage() {
  const query = useQuery(lembretesQuery());
  const reminders = query.data ?? noReminders;
  const thisMonth = monthOf(useDeviceDay());
  const [chosenMonth, setMonth] = useState<Date | null>(null);
  const month = useMemo(() => chosenMonth ?? new Date(`${thisMonth}T00:00`), [chosenMonth, thisMonth]);
  const [chosenDay, setChosenDay] = useState<Date | null>(null);
  const [isDayOpen, setIsDayOpen] = useState(false);
  const [edited, setEdited] = useState<Edited | null>(null);
  const [toDelete, setToDelete] = useState<Reminder | null>(null);
  const deletion = useSave();

  function remove({ id }: Reminder) {
    void deletion.run({
      write: () => excluirLembrete(id).finally(() => setToDelete(null)),
      success: 'Lembrete excluído',
      failure: () => toast.error('Erro ao excluir lembrete'),
      refresh: changedByReminder,
    });
  }

  function openForm(next: Edited) {
    setIsDayOpen(false);
    setEdited(next);
  }

  return (
    <PageFrame
      header={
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
      }
    >
      <FailedReadNotice query={query}>Não foi possível carregar os lembretes.</FailedReadNotice>
      <ReminderMonth
        month={month}
        onMonthChange={setMonth}
        reminders={reminders}
        isLoading={query.isPending}
        chosenDay={chosenDay}
        onChooseDay={(day) => {
          setChosenDay(day);
          setIsDayOpen(true);
        }}
      />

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
        onOpenChange={(open) => !open && !deletion.isSaving && setToDelete(null)}
        title="Excluir lembrete"
        description="Tem certeza que deseja excluir este lembrete? Esta ação não pode ser desfeita."
      >
        <ConfirmationCancel disabled={deletion.isSaving}>Cancelar</ConfirmationCancel>
        <Button
          variant="danger"
          busy={deletion.isSaving && 'Excluindo...'}
          onClick={() => toDelete && remove(toDelete)}
        >
          Excluir
        </Button>
      </Confirmation>
    </PageFrame>
  );
}

const noReminders: Reminder[] = [];
