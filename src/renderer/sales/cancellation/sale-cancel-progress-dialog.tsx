import { Ban, Check, Circle, X } from 'lucide-react';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { softTone } from '../../shell/ui/tone.ts';
import { type NoteKind, noteNames } from '../nota-fiscal-record.ts';

export interface CancelProgress {
  kinds: readonly NoteKind[];
  doneSteps: number;
  result?: 'sucesso' | 'erro';
  error?: string;
  /** What the cancellation has left to do. */
  aviso?: string;
}

interface SaleCancelProgressDialogProps {
  numeroVenda: number | string;
  progress: CancelProgress;
  onClose: () => void;
}

/** Follows a sale's cancellation through the tax authority. Only its button closes it, once there is a result. */
export function SaleCancelProgressDialog({ numeroVenda, progress, onClose }: SaleCancelProgressDialogProps) {
  const { kinds, doneSteps, result, error, aviso } = progress;
  const notes = kinds.map((kind) => noteNames[kind]).join(' e ');
  const steps = [
    'Validando senha',
    `Cancelando ${notes} no sistema fiscal`,
    'Cancelando venda no sistema',
    'Concluído',
  ];
  const undone = result === 'erro' ? 'failed' : 'waiting';

  return (
    <Dialog open size="sm" onOpenChange={() => {}}>
      <DialogHeader icon={<Ban />} title="Cancelando Venda" subtitle={`Venda #${numeroVenda}`} closable={false} />
      <DialogBody className="space-y-3">
        <ol className="rounded-card bg-canvas px-4 py-1.5">
          {steps.map((label, index) => (
            <Step key={label} label={label} state={index < doneSteps ? 'done' : undone} />
          ))}
        </ol>
        {error && <Notice tone="danger">Erro: {error}</Notice>}
        {result === 'sucesso' && <Notice tone="success">Venda e {notes} canceladas com sucesso!</Notice>}
        {aviso && <Notice tone="warning">{aviso}</Notice>}
      </DialogBody>
      {result && (
        <DialogFooter>
          <Button autoFocus data-focus variant="primary" onClick={onClose}>
            {result === 'sucesso' ? 'Fechar' : 'OK'}
          </Button>
        </DialogFooter>
      )}
    </Dialog>
  );
}

function Step({ label, state }: { label: string; state: keyof typeof marks }) {
  const { tone, icon } = marks[state];
  return (
    <li className="flex min-h-9 items-center gap-3 py-1">
      <span className={classes('flex size-6 shrink-0 items-center justify-center rounded-full', softTone[tone])}>
        {icon}
      </span>
      <span className={state === 'done' ? 'font-medium' : 'text-ink-muted'}>{label}</span>
    </li>
  );
}

const marks = {
  done: { tone: 'success', icon: <Check role="img" aria-label="Feito" className="size-4" /> },
  failed: { tone: 'danger', icon: <X role="img" aria-label="Não realizado" className="size-4" /> },
  waiting: { tone: 'neutral', icon: <Circle className="size-2.5 animate-pulse fill-current" /> },
} as const;
