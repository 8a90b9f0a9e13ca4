/*
 * Renders a small button for a fiscal note's access key: the click runs the copy through the
 * feedback hook, and the hook's success flag swaps the copy icon for a check.
 */
import { Check, Copy } from 'lucide-react';
import { copyText } from '../../data/copy-text.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { Button } from '../../shell/ui/button.tsx';

/** Shows both ends of the key, and copies all of it. */
export function CopyAccessKeyButton({ chave }: { chave: string }) {
  // The check is asked to stay for 2000 ms before the copy icon returns.
  const { isSuccess, runWithFeedback } = useActionFeedback({ successDurationMs: 2000 });
  return (
    <Button
      variant="quiet"
      size="sm"
      title="Copiar chave de acesso"
      className="gap-1 px-1 font-mono text-xs tracking-tight max-md:h-10"
      onClick={() => runWithFeedback(() => copyText(chave))}
    >
      {chave.slice(0, 8)}…{chave.slice(-8)}
      {isSuccess ? <Check className="text-success" /> : <Copy />}
    </Button>
  );
}
