import { useQuery } from '@tanstack/react-query';
import { Pencil, Plus, ReceiptText, Trash } from 'lucide-react';
import { useState } from 'react';
import { finiteNumber } from '../../data/numbers.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import type { FecharComanda } from '../closing/bill.ts';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { comandasDaMesaQuery } from '../comandas.ts';
import { ComandaDetailModal } from '../details/comanda-detail-modal.tsx';
import { useMesaRemoval } from '../mesa-form/use-mesa-removal.tsx';
import { OrderFlow } from '../ordering/order-flow.tsx';
import { type OrderCart, useOrderCart } from '../ordering/use-order-cart.ts';
import { takesCards } from '../screen/use-scanned-cards.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { MesaHeader } from './mesa-header.tsx';
import { OpenComandaCard } from './open-comanda-card.tsx';
import { QrCardDialog } from './qr-card-dialog.tsx';
import { SelectionActions } from './selection-actions.tsx';

interface MesaDetailModalProps {
  isOpen: boolean;
  onClose: () => void;
  mesa: Mesa | null;
  /** These two are given to users who may do it. */
  onEditarMesa?: () => void;
  onNovaComanda?: () => void;
  onFecharComanda: FecharComanda;
  /** The close of a comanda is running. */
  isClosing: boolean;
}

/** A table with its open comandas. */
export function MesaDetailModal({ isOpen, mesa, ...details }: MesaDetailModalProps) {
  const cart = useOrderCart();
  return isOpen && mesa && <MesaDetails key={mesa.id} mesa={mesa} cart={cart} {...details} />;
}

type MesaDetailsProps = Omit<MesaDetailModalProps, 'isOpen' | 'mesa'> & { mesa: Mesa; cart: OrderCart };

function MesaDetails({ mesa, cart, onClose, onEditarMesa, onNovaComanda, ...closing }: MesaDetailsProps) {
  const words = useMesaWording();
  const list = useQuery(comandasDaMesaQuery(mesa.id));
  const comandas = list.data ?? [];
  // A comanda that was opened a moment ago may be missing on the screen behind.
  const isAwaited = list.isPending || (list.isPlaceholderData && comandas.length === 0);
  const removal = useMesaRemoval(mesa, onClose);
  const [selected, setSelected] = useListed(comandas);
  const [[detailed], setDetailed] = useListed(comandas);
  const [ordering, setOrdering] = useState<{ comanda: Comanda; startsAtPicker?: boolean } | null>(null);
  const [showsQr, setShowsQr] = useState(false);

  const inService = mesa.status !== 'manutencao';
  const openCount = finiteNumber(mesa.comandas_abertas);
  const isFull = openCount >= mesa.capacidade;

  return (
    <>
      <Dialog
        open
        {...takesCards}
        aria-label={`Detalhes d${words.artigo} ${words.Mesa} ${mesa.numero}`}
        aria-labelledby={undefined}
        onOpenChange={onClose}
        onOpenAutoFocus={focusFrame}
      >
        <MesaHeader mesa={mesa} comandas={comandas} onShowQr={() => setShowsQr(true)} />
        <DialogBody className="space-y-2 pt-2">
          <div className="flex h-10 items-center justify-between">
            <h3 className="font-semibold">Comandas Abertas{comandas.length > 0 && ` (${comandas.length})`}</h3>
            {onEditarMesa && (
              <Button variant="quiet" icon={<Pencil />} className="-mr-2 px-2" onClick={() => onEditarMesa()}>
                Editar {words.mesa}
              </Button>
            )}
          </div>
          {isAwaited && repeat(3, (index) => <SkeletonBlock key={index} className="h-20 animate-pulse" />)}
          {list.isLoadingError && <ErrorState onRetry={() => void list.refetch()} />}
          {list.data?.length === 0 && !isAwaited && (
            <EmptyState
              icon={<ReceiptText />}
              title="Nenhuma comanda aberta"
              description="Crie uma nova comanda para esta mesa."
            />
          )}
          <ul className="space-y-2 empty:hidden">
            {comandas.map((comanda) => (
              <OpenComandaCard
                key={comanda.id}
                comanda={comanda}
                now={Math.max(list.dataUpdatedAt, list.errorUpdatedAt) || undefined}
                isSelected={selected.includes(comanda)}
                onSelectedChange={(isTicked) =>
                  setSelected(isTicked ? [...selected, comanda] : selected.filter((other) => other !== comanda))
                }
                onOpen={() => setDetailed([comanda])}
                onOrder={() => setOrdering({ comanda })}
              />
            ))}
          </ul>
          {inService && isFull && (
            <Notice tone="warning">
              <p>{words.Mesa} com capacidade máxima</p>
              <p className="font-normal">{`${openCount}/${mesa.capacidade} comandas abertas`}</p>
            </Notice>
          )}
        </DialogBody>
        <SelectionActions mesa={mesa} selected={selected} onDone={() => setSelected([])} />
        <DialogFooter className="flex-row flex-wrap max-sm:*:grow">
          {removal.canRemove && (
            <Button variant="danger-outline" icon={<Trash />} className="sm:mr-auto" onClick={removal.ask}>
              Remover {words.Mesa}
            </Button>
          )}
          {inService && !isFull && onNovaComanda && (
            <Button variant={openCount === 0 ? 'primary' : 'secondary'} icon={<Plus />} onClick={() => onNovaComanda()}>
              Nova Comanda
            </Button>
          )}
          <Button onClick={onClose}>Voltar</Button>
        </DialogFooter>
      </Dialog>

      <ComandaDetailModal
        isOpen={Boolean(detailed)}
        comanda={detailed ?? null}
        onFecharComanda={closing.onFecharComanda}
        isLoading={closing.isClosing}
        onAdicionarProduto={(comanda) => setOrdering({ comanda, startsAtPicker: true })}
        onVerPedido={(comanda) => setOrdering({ comanda })}
        onClose={() => setDetailed([])}
      />
      {ordering && <OrderFlow cart={cart} {...ordering} onClose={() => setOrdering(null)} />}
      {showsQr && <QrCardDialog mesa={mesa} onClose={() => setShowsQr(false)} />}
      {removal.dialog}
    </>
  );
}

/** Some of the listed comandas, always as last read. One that leaves the list (closed, cancelled, moved) is forgotten. */
function useListed(comandas: readonly Comanda[]) {
  const [ids, setIds] = useState<readonly string[]>([]);
  const listed = ids.flatMap((id) => comandas.find((comanda) => comanda.id === id) ?? []);
  const keep = (kept: readonly Comanda[]) => setIds(kept.map(({ id }) => id));
  if (listed.length < ids.length) keep(listed);
  return [listed, keep] as const;
}
