import { Dialog, type DialogProps } from '../../shell/ui/dialogs/dialog.tsx';

/** On phones it rises from the bottom edge and leaves the sale in sight. */
export function ConsumerDialogFrame(props: DialogProps) {
  return (
    <Dialog
      overlayClassName="max-sm:after:hidden"
      className="max-sm:h-auto max-sm:max-h-dvh max-sm:rounded-t-dialog sm:max-w-lg"
      {...props}
    />
  );
}
