import { withFailureToast } from '../../printing/print-failure-toast.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { PageButton } from '../../shell/page/page-button.tsx';

interface PrintButtonProps {
  /** Kept by the dialog, whose other buttons wait for it. */
  printing: ReturnType<typeof usePrinting>;
  /** Called within the click, so that a browser lets it open a window. Undefined until the record has been read. */
  print: (() => Promise<PrintResult>) | undefined;
  /** The title of the toast that tells why it failed. */
  failure: string;
  disabled?: boolean;
}

/** In the header of a dialog. */
export function PrintButton({ printing, print, failure, disabled }: PrintButtonProps) {
  const { state, isLoading, runWithFeedback } = printing;
  return (
    <PageButton
      icon={<ActionFeedbackIcon state={state} />}
      disabled={disabled || !print || isLoading}
      onClick={() => print && runWithFeedback(async () => (await withFailureToast(failure, print)).ok)}
    >
      {words[state]}
    </PageButton>
  );
}

export const usePrinting = () => useActionFeedback({ successDurationMs: 2000 });

const words = { idle: 'Imprimir', loading: 'Imprimindo...', success: 'Impresso' };
