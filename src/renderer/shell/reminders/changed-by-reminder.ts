import { avisosKey } from '../notices/avisos.ts';
import { lembretesQuery } from './lembretes.ts';

/** What a reminder's change makes stale: the server raises and withdraws the reminders' notices. */
export const changedByReminder = [lembretesQuery().queryKey, avisosKey];
