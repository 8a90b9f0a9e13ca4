import { withFailureToast } from '../../printing/print-failure-toast.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { HeaderButton } from './header-button.tsx';

interface PrintButtonProps {
  /** Kept by the dialog, whose other buttons wait for it. */
  printing: ReturnType<typeof usePrinting>;
  /** Called within the click, so that a browser lets it open a window. Undefined until the record has been read. */
  print: (() => Promise<PrintResult>) | undefined;
  /** The title of the toast that tells why it failed. */
  failure: string;
  /** For another button of the dialog. */
  isWaiting?: boolean;
}

/** In the header of a dialog. */
export function PrintButton({ printing, print, failure, isWaiting = false }: PrintButtonProps) {
  const { state, isLoading, runWithFeedback } = printing;
  return (
    <HeaderButton
      icon={<ActionFeedbackIcon state={state} />}
      disabled={!print}
      isWaiting={isWaiting || isLoading}
      onClick={() => print && runWithFeedback(async () => (await withFailureToast(failure, print)).ok)}
    >
      {words[state]}
    </HeaderButton>
  );
}

export const usePrinting = () => useActionFeedback({ successDurationMs: 2000 });

const words = { idle: 'Imprimir', loading: 'Imprimindo...', success: 'Impresso' };
