import { Trash } from 'lucide-react';
import type { ReactNode } from 'react';
import { bringIntoView } from '../ui/bring-into-view.ts';
import { Button } from '../ui/button.tsx';
import { classes } from '../ui/classes.ts';
import { Dialog, type DialogProps } from '../ui/dialogs/dialog.tsx';
import { DialogBody } from '../ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../ui/dialogs/dialog-header.tsx';
import { Notice } from '../ui/notice.tsx';
import { SaveButton } from './save-button.tsx';

export interface FormModalProps extends FormModalActions {
  isOpen: boolean;
  /** Wins over `headerTitle`. */
  title?: string;
  headerTitle?: string;
  /** Wins over `headerSubtitle`. */
  subtitle?: string;
  headerSubtitle?: string;
  headerIcon?: ReactNode;
  /** Stand before the close button. */
  headerActions?: ReactNode;
  headerClassName?: string;
  /** A strip between the header and the scrolling body, such as the form's `StepTabs`. */
  headerExtra?: ReactNode;
  /** Why the last save failed. */
  error?: string | null;
  children?: ReactNode;
  /** `sm` one question or field, `md` one column, `lg` payment, `xl` two columns. */
  size?: DialogProps['size'];
  className?: string;
  overlayClassName?: string;
  /** Accepted for short forms; their frame is the same. */
  compact?: boolean;
  /** Takes the buttons' place in the footer. */
  customFooter?: ReactNode;
  hideActions?: boolean;
}

interface FormModalActions {
  /** The close button, Escape and a click outside; also the cancel button without an `onCancel` of its own. */
  onClose: () => void;
  onSave?: () => void;
  onCancel?: () => void;
  onDelete?: () => void;
  /** The save is running; the fields are locked meanwhile. */
  loading?: boolean;
  isDeleting?: boolean;
  /** The form can't be saved yet. */
  disabled?: boolean;
  showDelete?: boolean;
  /** Phones show "Voltar" instead. */
  cancelText?: string;
  saveText?: string;
  deleteText?: string;
  hideCancelButton?: boolean;
  hideSaveButton?: boolean;
  /** Stand between the cancel and the save button. */
  secondaryActions?: ReactNode;
  footerLeft?: ReactNode;
}

/**
 * The dialog of nearly every form. It keeps no state: what is open, running or wrong comes from the form. Content with
 * an Escape of its own takes the key with `useDialogKeys`.
 */
export function FormModal({
  isOpen,
  title,
  headerTitle,
  subtitle,
  headerSubtitle,
  headerIcon,
  headerActions,
  headerClassName,
  headerExtra,
  error,
  children,
  size = 'xl',
  className,
  overlayClassName,
  customFooter,
  hideActions = false,
  ...actions
}: FormModalProps) {
  return (
    <Dialog
      open={isOpen}
      onOpenChange={(open) => !open && actions.onClose()}
      size={size}
      className={className}
      overlayClassName={overlayClassName}
    >
      <DialogHeader
        icon={headerIcon}
        title={title || headerTitle || 'Modal'}
        subtitle={subtitle || headerSubtitle}
        actions={headerActions}
        className={headerClassName}
      />
      {headerExtra && <div className="shrink-0 border-b border-line px-5 py-3">{headerExtra}</div>}
      <DialogBody isLocked={actions.loading ?? false} tabIndex={hideActions ? 0 : undefined}>
        {error && (
          <div key={error} ref={bringIntoView} className="mb-4 scroll-mt-5">
            <Notice tone="danger">{error}</Notice>
          </div>
        )}
        {children}
      </DialogBody>
      {!hideActions && <DialogFooter>{customFooter ?? <FooterButtons {...actions} />}</DialogFooter>}
    </Dialog>
  );
}

function FooterButtons({
  onClose,
  onSave,
  onCancel = onClose,
  onDelete,
  loading = false,
  isDeleting = false,
  disabled = false,
  showDelete = false,
  cancelText = 'Cancelar',
  saveText,
  deleteText = 'Excluir',
  hideCancelButton = false,
  hideSaveButton = false,
  secondaryActions,
  footerLeft,
}: FormModalActions) {
  return (
    <>
      {showDelete && onDelete && (
        <Button
          variant="danger-outline"
          className="sm:mr-auto"
          icon={<Trash />}
          busy={isDeleting && 'Excluindo...'}
          disabled={loading}
          onClick={() => onDelete()}
        >
          {deleteText}
        </Button>
      )}
      {footerLeft && (
        <div className={classes('flex flex-col gap-2 sm:flex-row sm:items-center', !showDelete && 'sm:mr-auto')}>
          {footerLeft}
        </div>
      )}
      {!hideCancelButton && (
        <Button disabled={loading} onClick={() => onCancel()}>
          <span className="sm:hidden">Voltar</span>
          <span className="max-sm:hidden">{cancelText}</span>
        </Button>
      )}
      {secondaryActions}
      {!hideSaveButton && (
        <SaveButton loading={loading} disabled={disabled} onSave={onSave}>
          {saveText}
        </SaveButton>
      )}
    </>
  );
}
