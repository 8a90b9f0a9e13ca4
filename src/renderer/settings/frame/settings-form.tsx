import type { ReactNode, Ref } from 'react';
import { SaveButton } from '../../shell/form/save-button.tsx';
import type { SettingsFormState } from './use-settings-form.ts';
import type { SettingsRead } from './use-settings-read.ts';
import { type ReadTexts, WhenRead } from './when-read.tsx';

interface SettingsFormProps extends ReadTexts {
  /** From `useSettingsForm`. */
  form: { reads: readonly SettingsRead[]; state: SettingsFormState; ref: Ref<HTMLDivElement> };
  saveLabel: string;
  onSave: () => void;
  /** Stands in the bar before the save button. */
  actions?: ReactNode;
  children: ReactNode;
}

/** A tab that is one form: its sections, and the save button in a bar at the foot. */
export function SettingsForm({ form, saveLabel, onSave, actions, children, ...texts }: SettingsFormProps) {
  return (
    <WhenRead reads={form.reads} {...texts}>
      <div ref={form.ref} className="flex flex-col gap-4">
        {children}
      </div>
      <SaveBar>
        {actions}
        <SaveButton loading={form.state === 'saving'} onSave={onSave}>
          {saveLabel}
        </SaveButton>
      </SaveBar>
    </WhenRead>
  );
}

/** The last child of a tab. It stays in sight at the foot of the page, from edge to edge. */
export function SaveBar({ children }: { children: ReactNode }) {
  return (
    <div className="edge-to-edge sticky -bottom-4 z-10 mt-auto -mb-4 flex flex-wrap items-center justify-end gap-2 border-t border-line bg-surface py-2 max-md:*:grow">
      {children}
    </div>
  );
}
