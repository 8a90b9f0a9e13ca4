import { Check, Copy } from 'lucide-react';
import { copyText } from '../data/copy-text.ts';
import { useActionFeedback } from '../shell/action-feedback.ts';
import { IconButton } from '../shell/ui/icon-button.tsx';

/** Puts a sale's number on the clipboard, and shows a check mark once it is there. */
export function CopyNumberButton({ numero, className }: { numero: number | string; className?: string }) {
  const { isSuccess, runWithFeedback } = useActionFeedback({ successDurationMs: 1500 });
  const copy = () => copyText(String(numero));

  return (
    <IconButton label="Copiar número" size="sm" className={className} onClick={() => runWithFeedback(copy)}>
      {isSuccess ? <Check className="text-success" /> : <Copy />}
    </IconButton>
  );
}
