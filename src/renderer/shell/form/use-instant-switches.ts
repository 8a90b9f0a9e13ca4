import { useState } from 'react';
import { type Save, useSave } from './use-save.ts';

/** Switches that save as they are turned. Each shows its new position at once, and the stored one again after a failure. */
export function useInstantSwitches() {
  const [wanted, setWanted] = useState<Record<string, boolean>>({});
  const saving = useSave();

  return {
    position: (row: string, stored: boolean) => (saving.isSavingRow(row) ? (wanted[row] ?? stored) : stored),
    isSaving: saving.isSavingRow,
    /** The write puts its answer into the cache, where the stored position comes from. */
    turn<Answer>(row: string, isOn: boolean, save: Save<Answer>): void {
      if (saving.isSavingRow(row)) return;
      setWanted((before) => ({ ...before, [row]: isOn }));
      void saving.run({ ...save, row });
    },
  };
}
