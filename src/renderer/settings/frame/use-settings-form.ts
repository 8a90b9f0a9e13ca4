import { type FormOptions, useForm } from '../../shell/form/use-form.ts';
import { type Save, useSave } from '../../shell/form/use-save.ts';
import { type ReadState, readStateOf, type SettingsRead } from './use-settings-read.ts';

export type SettingsFormState = ReadState | 'saving';

interface SettingsFormOptions<Values, Body, StepId extends string>
  extends Omit<FormOptions<Values, Body, StepId>, 'isReady' | 'followsRecord'> {
  /** Those that `initial` is made of. Nothing can be saved until all have succeeded. */
  reads: readonly SettingsRead[];
}

/** A form that stays open over stored settings: a newer read shows in every field that the user hasn't changed. */
export function useSettingsForm<Values, Body extends object, StepId extends string = string>({
  reads,
  ...options
}: SettingsFormOptions<Values, Body, StepId>) {
  const readState = readStateOf(reads);
  const form = useForm({ ...options, isReady: readState === 'ready', followsRecord: true });
  const saving = useSave();
  const state: SettingsFormState = saving.isSaving ? 'saving' : readState;

  /** Validates, writes, and counts the values as they were sent as stored. Answers whether it was saved. */
  async function save<Answer>({ onRefused, write, ...rest }: SettingsSave<Answer>): Promise<boolean> {
    if (!form.validate(onRefused)) return false;
    return saving.run({
      ...rest,
      write: async (once) => {
        const answer = await write(once);
        form.markSaved();
        return answer;
      },
    });
  }

  return { ...form, reads, state, save };
}

interface SettingsSave<Answer> extends Save<Answer> {
  /** A field is wrong, and nothing was sent. */
  onRefused?: (message: string) => unknown;
}
