import type { ReactNode } from 'react';
import { SideSheet } from '../../shell/ui/dialogs/side-sheet.tsx';

interface EditorSheetProps {
  title: string;
  description: string;
  footer: ReactNode;
  /** Its save is running. */
  isLocked: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** Edits one row of a tab's list, beside it. Mounted while it is open. */
export function EditorSheet({ title, description, footer, isLocked, onClose, children }: EditorSheetProps) {
  return (
    <SideSheet
      open
      onOpenChange={onClose}
      title={title}
      heading={
        <>
          <p aria-hidden className="truncate text-lg font-semibold">
            {title}
          </p>
          <p className="text-ink-muted">{description}</p>
        </>
      }
      className="w-full max-sm:rounded-none sm:w-md"
      footer={footer}
      isLocked={isLocked}
    >
      <div className="flex flex-col gap-4">{children}</div>
    </SideSheet>
  );
}
