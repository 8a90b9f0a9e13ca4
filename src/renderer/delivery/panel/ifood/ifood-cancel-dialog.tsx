import { useQuery } from '@tanstack/react-query';
import { LoaderCircle } from 'lucide-react';
import { RadioGroup } from 'radix-ui';
import { useEffect, useEffectEvent, useState } from 'react';
import { listarMotivosCancelamentoIfood } from '../../../settings/ifood/integracao-ifood.ts';
import type { MotivoCancelamentoIfood } from '../../../settings/ifood/integracao-ifood-record.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';

interface IfoodCancelDialogProps {
  /** As it was shown when its button was pressed; null while nothing is to be cancelled. */
  pedido: Pick<DeliveryOrder, 'id' | 'numero_pedido'> | null;
  isCancelling: boolean;
  onCancelOrder: (motivo: MotivoCancelamentoIfood) => void;
  onClose: () => void;
  /** The marketplace's reasons could not be read. */
  onReasonsFailed: () => void;
}

/** Asks for one of the reasons for which the marketplace lets this order be cancelled. */
export function IfoodCancelDialog({ pedido, ...props }: IfoodCancelDialogProps) {
  return pedido && <OpenCancellation key={pedido.id} pedido={pedido} {...props} />;
}

function OpenCancellation({
  pedido,
  isCancelling,
  onCancelOrder,
  onClose,
  onReasonsFailed,
}: IfoodCancelDialogProps & { pedido: NonNullable<IfoodCancelDialogProps['pedido']> }) {
  const reasons = useQuery({
    queryKey: ['ifood', 'motivos-cancelamento', pedido.id],
    queryFn: () => listarMotivosCancelamentoIfood(pedido.id),
    gcTime: 0,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  const [chosenCode, setChosenCode] = useState('');
  const chosen = reasons.data?.find(({ cancellationCode }) => cancellationCode === chosenCode);

  const giveUp = useEffectEvent(onReasonsFailed);
  useEffect(() => {
    if (reasons.isError) giveUp();
  }, [reasons.isError]);

  const isBusy = isCancelling || reasons.isFetching;
  return (
    <Dialog open size="sm">
      <DialogHeader
        tone="danger"
        closable={false}
        title="Cancelar Pedido iFood"
        subtitle={`Pedido #${pedido.numero_pedido}`}
      />
      <DialogBody>
        {reasons.isFetching ? (
          <p role="status" className="flex items-center justify-center gap-2 py-8 text-ink-muted">
            <LoaderCircle className="size-5 animate-spin" />
            Buscando motivos de cancelamento...
          </p>
        ) : reasons.data?.length ? (
          <>
            <p id="motivos-cancelamento" className="mb-2 font-medium">
              Selecione o motivo do cancelamento:
            </p>
            <RadioGroup.Root
              aria-labelledby="motivos-cancelamento"
              value={chosenCode}
              onValueChange={setChosenCode}
              disabled={isCancelling}
              className="flex flex-col gap-2"
            >
              {reasons.data.map(({ cancellationCode, description }) => (
                <RadioGroup.Item
                  key={cancellationCode}
                  value={cancellationCode}
                  className="group flex min-h-12 items-center gap-3 rounded-control border border-line-strong px-3 py-2 text-left hover:bg-canvas aria-checked:border-accent aria-checked:bg-accent-soft"
                >
                  <span className="size-4.5 shrink-0 rounded-full border border-edge bg-surface group-aria-checked:border-5 group-aria-checked:border-accent" />
                  {description}
                </RadioGroup.Item>
              ))}
            </RadioGroup.Root>
          </>
        ) : (
          <p className="py-8 text-center text-ink-muted">Nenhum motivo disponível para este pedido.</p>
        )}
      </DialogBody>
      <DialogFooter>
        <Button disabled={isBusy} onClick={onClose}>
          Voltar
        </Button>
        <Button
          variant="danger"
          busy={isCancelling && 'Cancelando...'}
          disabled={!chosen || isBusy}
          onClick={() => chosen && onCancelOrder(chosen)}
        >
          Confirmar cancelamento
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
