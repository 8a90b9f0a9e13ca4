import { classes } from '../ui/classes.ts';
import type { ReminderTag } from './lembretes-record.ts';
import { reminderTagDotClass } from './reminder-tags.ts';

export function ReminderTagDot({ etiqueta }: { etiqueta?: ReminderTag | null }) {
  return <span className={classes('size-2 shrink-0 rounded-full', reminderTagDotClass(etiqueta))} />;
}
