/*
 * Shows the reminders of one day in a side sheet, with buttons to create, edit and delete. The
 * panel changes nothing itself: it hands each action to its parent, which also decides whether the
 * sheet is open and which reminders belong to the day. `DayHeading` writes the date and the count
 * above the list, and `ReminderCard` draws each reminder.
 */
import { BellPlus, CalendarDays, Pencil, Plus, Trash } from 'lucide-react';
import { Badge } from '../ui/badge.tsx';
import { Button } from '../ui/button.tsx';
import { SideSheet } from '../ui/dialogs/side-sheet.tsx';
import { EmptyState } from '../ui/empty-state.tsx';
import { IconButton } from '../ui/icon-button.tsx';
import { REMINDER_REPETITION_LABELS, type Reminder } from './lembretes-record.ts';
import { REMINDER_MONTH_NAMES } from './month-names.ts';
import { ReminderTagDot } from './reminder-tag-dot.tsx';
import { reminderTagBadgeClass } from './reminder-tags.ts';

interface ReminderDayPanelProps {
  day: Date;
  /**
   * Those of `day` alone: the panel doesn't check their dates.
   */
  reminders: readonly Reminder[];
  open: boolean;
  onClose: () => void;
  /**
   * Takes no day, so the parent has to know which one is on view.
   */
  onCreate: () => void;
  onEdit: (reminder: Reminder) => void;
  onDelete: (reminder: Reminder) => void;
}

/**
 * The sheet reports opening as well as closing, and only a closing is passed on. An empty day
 * offers creation twice, in the middle and in the footer; both call `onCreate`.
 */
export function ReminderDayPanel({ day, reminders, open, onClose, onCreate, onEdit, onDelete }: ReminderDayPanelProps) {
  return (
    <SideSheet
      open={open}
      onOpenChange={(isOpen) => !isOpen && onClose()}
      title="Lembretes do dia"
      heading={<DayHeading day={day} count={reminders.length} />}
      className="w-full rounded-none sm:w-96 sm:rounded-l-dialog"
      footer={
        <Button variant="primary" icon={<Plus />} className="flex-1 max-sm:h-12" onClick={onCreate}>
          Adicionar lembrete neste dia
        </Button>
      }
    >
      {reminders.length === 0 ? (
        <EmptyState
          icon={<CalendarDays />}
          title="Nenhum lembrete neste dia"
          description="Adicione um lembrete para este dia"
        >
          <Button icon={<BellPlus />} onClick={onCreate}>
            Criar lembrete
          </Button>
        </EmptyState>
      ) : (
        <ul className="space-y-3">
          {reminders.map((reminder) => (
            <ReminderCard
              key={reminder.id}
              reminder={reminder}
              onEdit={() => onEdit(reminder)}
              onDelete={() => onDelete(reminder)}
            />
          ))}
        </ul>
      )}
    </SideSheet>
  );
}

/**
 * For 5 March 2024 it writes "terça-feira", whose first letter the styles raise, and "5 de Março".
 * Only a count of 1 takes the singular, so an empty day reads "0 lembretes".
 */
function DayHeading({ day, count }: { day: Date; count: number }) {
  return (
    <>
      <p className="text-xs text-ink-muted first-letter:uppercase">{weekdayFormat.format(day)}</p>
      <div className="flex items-center gap-2">
        <p className="text-lg leading-6 font-semibold">
          {day.getDate()} de {REMINDER_MONTH_NAMES[day.getMonth()]}
        </p>
        <Badge tone="accent">
          {count} {count === 1 ? 'lembrete' : 'lembretes'}
        </Badge>
      </div>
    </>
  );
}

/**
 * Made once, since building a formatter costs far more than using it. It has no time zone of its
 * own, so it names the weekday in local time, in step with `getDate()` and `getMonth()` in the
 * heading.
 */
const weekdayFormat = new Intl.DateTimeFormat('pt-BR', { weekday: 'long' });

interface ReminderCardProps {
  reminder: Reminder;
  onEdit: () => void;
  onDelete: () => void;
}

function ReminderCard({ reminder, onEdit, onDelete }: ReminderCardProps) {
  const { nome, descricao, etiqueta, repeticao, todo_dia } = reminder;
  // 'nunca' has a label too, for the form's select; here it gets no badge.
  const repeats = repeticao !== 'nunca';
  return (
    <li className="rounded-card bg-surface py-2 pr-2 pl-4 shadow-card">
      <div className="flex items-start gap-2">
        <div className="min-w-0 flex-1 py-2">
          <p className="flex items-baseline gap-2 font-medium wrap-anywhere">
            <ReminderTagDot etiqueta={etiqueta} />
            {nome}
          </p>
          {descricao && <p className="mt-1 whitespace-pre-line text-ink-muted wrap-anywhere">{descricao}</p>}
        </div>
        <div className="flex">
          <IconButton label={`Editar ${nome}`} onClick={onEdit}>
            <Pencil />
          </IconButton>
          <IconButton label={`Excluir ${nome}`} onClick={onDelete}>
            <Trash />
          </IconButton>
        </div>
      </div>
      {(etiqueta || repeats || todo_dia) && (
        <div className="flex flex-wrap gap-1.5 pb-2">
          {etiqueta && <Badge className={reminderTagBadgeClass(etiqueta)}>{etiqueta}</Badge>}
          {repeats && <Badge>{REMINDER_REPETITION_LABELS[repeticao]}</Badge>}
          {todo_dia && <Badge>Todo dia</Badge>}
        </div>
      )}
    </li>
  );
}
