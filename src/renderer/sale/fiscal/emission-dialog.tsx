import { CircleCheck, CircleX, FileText, RefreshCw } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import type { Emission } from './emission.ts';
import { DPS_EMISSION_STEPS, EmissionSteps, GOODS_EMISSION_STEPS } from './emission-steps.tsx';

interface EmissionDialogProps {
  name: 'NFC-e' | 'NF-e' | 'NFS-e';
  emission: Emission<{ chave?: string | null; numero?: number | string | null }>;
  /** Every request has its answer. Until then the dialog has no buttons and can't be left. */
  isDone: boolean;
  /** The button for an authorised note. */
  noteAction?: ReactNode;
  onRetry: () => void;
  onClose: () => void;
  /** Under the steps. */
  children?: ReactNode;
}

/** The way of a note to the tax authority and back. */
export function EmissionDialog({
  name,
  emission,
  isDone,
  noteAction,
  onRetry,
  onClose,
  children,
  ...dialog
}: EmissionDialogProps) {
  const hasFailed = emission.status === 'erro';

  return (
    <Dialog
      open
      size="sm"
      onOpenChange={() => isDone && onClose()}
      onOpenAutoFocus={isDone ? undefined : focusFrame}
      onInteractOutside={(event) => event.preventDefault()}
      {...dialog}
    >
      <div aria-live="polite">
        <DialogHeader {...headingOf(name, emission)} closable={false} />
      </div>
      <DialogBody className="space-y-3">
        <EmissionSteps steps={name === 'NFS-e' ? DPS_EMISSION_STEPS : GOODS_EMISSION_STEPS} status={emission.status} />
        {hasFailed && <Notice tone="danger">{emission.error}</Notice>}
        {children}
      </DialogBody>
      {isDone && (
        <DialogFooter>
          {hasFailed ? (
            <>
              <Button onClick={onClose}>Fechar</Button>
              <Button autoFocus data-focus variant="primary" icon={<RefreshCw />} onClick={onRetry}>
                Tentar Novamente
              </Button>
            </>
          ) : (
            <>
              {noteAction}
              <Button autoFocus data-focus variant="primary" onClick={onClose}>
                Fechar
              </Button>
            </>
          )}
        </DialogFooter>
      )}
    </Dialog>
  );
}

function headingOf(name: EmissionDialogProps['name'], emission: EmissionDialogProps['emission']) {
  const isService = name === 'NFS-e';
  switch (emission.status) {
    case 'emitindo':
      return {
        tone: 'accent',
        icon: <FileText />,
        title: `Emitindo ${name}...`,
        subtitle: isService ? 'Comunicando com o Sistema Nacional NFS-e' : 'Comunicando com a SEFAZ',
      } as const;
    case 'sucesso': {
      const { chave, numero } = emission.note;
      const ofService = numero ? `Número: ${numero}` : 'Nota autorizada pelo Sistema Nacional';
      const ofGoods = chave ? `Chave: ...${chave.slice(-8)}` : 'Nota autorizada pela SEFAZ';
      const subtitle = isService ? ofService : ofGoods;
      return { tone: 'success', icon: <CircleCheck />, title: `${name} Autorizada!`, subtitle } as const;
    }
    case 'erro':
      return {
        tone: 'danger',
        icon: <CircleX />,
        title: 'Falha na Emissão',
        subtitle: 'Verifique o erro abaixo',
      } as const;
  }
}
