import { Check, Copy } from 'lucide-react';
import { useActionFeedback } from '../shell/action-feedback.ts';
import { IconButton } from '../shell/ui/icon-button.tsx';

/** Puts a sale's number on the clipboard, and shows a check mark once it is there. */
export function CopyNumberButton({ numero, className }: { numero: number | string; className?: string }) {
  const { isSuccess, runWithFeedback } = useActionFeedback({ successDurationMs: 1500 });

  async function copy(): Promise<boolean> {
    try {
      await navigator.clipboard.writeText(String(numero));
      return true;
    } catch {
      return false;
    }
  }

  return (
    <IconButton label="Copiar número" size="sm" className={className} onClick={() => runWithFeedback(copy)}>
      {isSuccess ? <Check className="text-success" /> : <Copy />}
    </IconButton>
  );
}
