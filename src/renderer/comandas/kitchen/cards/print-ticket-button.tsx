import { LoaderCircle, Printer } from 'lucide-react';
import { useSave } from '../../../shell/form/use-save.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { KitchenGroup } from '../preparation-groups.ts';
import { capitalized } from './card-texts.ts';
import { printByHand, printLabel } from './print-by-hand.ts';

export function PrintTicketButton({ group }: { group: KitchenGroup }) {
  const { run, isSaving: isPrinting } = useSave();
  const label = printLabel(group);

  const print = () =>
    run({
      write: () => {
        toast.info('Enviando para impressora', `Preparando ${label} para impressao.`);
        return printByHand(group);
      },
      success: ['Impressao enviada', `${capitalized(label)} enviado para a impressora.`],
      failure: () => toast.error('Erro ao imprimir', 'Não foi possível preparar a impressao deste item.'),
    });

  return (
    <IconButton
      label="Imprimir"
      variant="secondary"
      size="lg"
      aria-busy={isPrinting}
      aria-disabled={isPrinting}
      className="text-ink-muted"
      // A network printer is done before the second click of a double click comes.
      onClick={({ detail: clicks }) => clicks < 2 && print()}
    >
      {isPrinting ? <LoaderCircle className="animate-spin" /> : <Printer />}
    </IconButton>
  );
}
