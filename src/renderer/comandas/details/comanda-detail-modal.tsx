import { useQuery } from '@tanstack/react-query';
import { UtensilsCrossed } from 'lucide-react';
import { useEffect, useState } from 'react';
import { finiteNumber } from '../../data/numbers.ts';
import { Confirmation, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import type { FecharComanda } from '../closing/bill.ts';
import { CloseComandaModal } from '../closing/close-comanda-modal.tsx';
import { isBilled } from '../comanda-items-total-rules.ts';
import type { Comanda } from '../comanda-record.ts';
import { cancelarComanda, comandaQuery, liberarComanda } from '../comandas.ts';
import { changeDishes } from '../kitchen/change-dishes.ts';
import { UnsentNotice } from '../ordering/unsent-notice.tsx';
import { paidComandaMessage } from '../paid-comanda-rules.ts';
import { takesCards } from '../screen/use-scanned-cards.ts';
import { CancelItemDialog } from './cancel-item-dialog.tsx';
import { ChangeComandaTableModal } from './change-comanda-table-modal.tsx';
import { ComandaDetailFooter } from './comanda-detail-footer.tsx';
import { ComandaDetailHeader, LockBanner } from './comanda-detail-header.tsx';
import { ComandaItemRow } from './comanda-item-row.tsx';
import { EditComandaItemModal } from './edit-comanda-item-modal.tsx';
import { EditComandaModal } from './edit-comanda-modal.tsx';
import { OwnerActionDialog } from './owner-action-dialog.tsx';

interface ComandaDetailModalProps {
  isOpen: boolean;
  onClose: () => void;
  /** Shown until it has been read with its lines. */
  comanda: Comanda | null;
  onFecharComanda: FecharComanda;
  onAdicionarProduto: (comanda: Comanda) => void;
  /** Shows what was chosen for it and not sent. */
  onVerPedido: (comanda: Comanda) => void;
  /** The close is running. */
  isLoading?: boolean;
}

/** One comanda with its lines, as all devices see it, and all that can be done to it. */
export function ComandaDetailModal({ isOpen, comanda, ...details }: ComandaDetailModalProps) {
  return isOpen && comanda && <ComandaDetails key={comanda.id} listed={comanda} {...details} />;
}

type ComandaDetailsProps = Omit<ComandaDetailModalProps, 'isOpen' | 'comanda'> & { listed: Comanda };

interface OnTop {
  dialog: 'edit' | 'move' | 'close' | 'cancel' | 'unlock' | 'edit-item' | 'cancel-item';
  itemId?: string;
}

function ComandaDetails({ listed, onClose, onFecharComanda, isLoading, ...ordering }: ComandaDetailsProps) {
  const read = useQuery(comandaQuery(listed.id));
  const comanda = read.data ?? listed;
  const { id, itens } = comanda;
  const isOpen = comanda.status === 'aberta';
  const isLocked = isOpen && Boolean(comanda.travada_em);
  const paidCentavos = finiteNumber(comanda.soma_paga_parcial_centavos);

  const [onTop, setOnTop] = useState<OnTop | null>(null);
  const show = (dialog: OnTop['dialog'], itemId?: string) => () => setOnTop({ dialog, itemId });
  const back = () => setOnTop(null);
  const dialog = onTop?.dialog;
  const item = itens?.find((line) => line.id === onTop?.itemId && isBilled(line));

  // Closed or cancelled elsewhere, or by a payment whose answer was lost: nobody may be charged for it again.
  const isPastCharging = dialog === 'close' && !isOpen;
  useEffect(() => {
    if (isPastCharging) onClose();
  }, [isPastCharging, onClose]);

  return (
    <>
      <Dialog
        open
        {...takesCards}
        className="sm:max-w-4xl"
        aria-label="Detalhes da comanda"
        aria-labelledby={undefined}
        onOpenChange={onClose}
        onOpenAutoFocus={focusFrame}
      >
        <ComandaDetailHeader comanda={comanda} onEdit={show('edit')} onCancel={show('cancel')} />
        {isLocked && <LockBanner comanda={comanda} onUnlock={show('unlock')} />}
        {isOpen && (
          <UnsentNotice comandaId={id} className="mx-5 mt-3" onOpenOrder={() => ordering.onVerPedido(comanda)} />
        )}
        <DialogBody isSteady className="py-1">
          {!itens &&
            (read.isPending ? (
              repeat(3, (index) => <SkeletonBlock key={index} className="my-3 h-16 animate-pulse" />)
            ) : (
              <ErrorState onRetry={() => void read.refetch()} />
            ))}
          {itens?.length === 0 && (
            <EmptyState
              icon={<UtensilsCrossed />}
              title="Nenhum item adicionado à comanda"
              description="Adicione itens à comanda para começar"
            />
          )}
          <ul aria-label="Itens da comanda" className="divide-y divide-line">
            {itens?.map((line) => (
              <ComandaItemRow
                key={line.id}
                item={line}
                isOpen={isOpen}
                isLocked={isLocked}
                onEdit={show('edit-item', line.id)}
                onCancel={show('cancel-item', line.id)}
              />
            ))}
          </ul>
        </DialogBody>
        {isOpen && (
          <ComandaDetailFooter
            comanda={comanda}
            onAdd={() => ordering.onAdicionarProduto(comanda)}
            onMove={show('move')}
            onEditCard={show('edit')}
            onFinish={show('close')}
            onBack={onClose}
          />
        )}
      </Dialog>

      {dialog === 'edit-item' && item && <EditComandaItemModal comandaId={id} item={item} onClose={back} />}
      {dialog === 'cancel-item' && item && <CancelItemDialog comandaId={id} item={item} onClose={back} />}
      {dialog === 'edit' && <EditComandaModal comanda={comanda} onClose={back} />}
      <Confirmation
        open={dialog === 'cancel' && paidCentavos > 0}
        onOpenChange={back}
        title="Comanda com pagamentos"
        description={paidComandaMessage(paidCentavos)}
      >
        <ConfirmationCancel>Voltar</ConfirmationCancel>
      </Confirmation>
      {dialog === 'cancel' && paidCentavos === 0 && (
        <OwnerActionDialog
          action="cancel"
          write={(senha) => changeDishes([{ comanda_id: id }], () => cancelarComanda(id, senha))}
          onDone={onClose}
          onClose={back}
        />
      )}
      {dialog === 'unlock' && (
        <OwnerActionDialog action="unlock" write={(senha) => liberarComanda(id, senha)} onDone={back} onClose={back} />
      )}
      <ChangeComandaTableModal isOpen={dialog === 'move'} moved={comanda} onClose={back} />
      <CloseComandaModal
        isOpen={dialog === 'close'}
        comanda={comanda}
        isLoading={isLoading}
        onFechar={onFecharComanda}
        onFechadaViaDivisao={onClose}
        onClose={back}
      />
    </>
  );
}
