import { CircleCheck, CircleDollarSign, ListPlus, Undo2 } from 'lucide-react';
import { useRef } from 'react';
import type { Produto } from '../../products/produto-record.ts';
import { hasWholesalePrice } from '../../sale/ringing/article-price.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { VirtualList } from '../../shell/page/virtual-list.tsx';
import { useTypedWork } from '../../shell/typed-work.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { counted } from '../counted.ts';
import { ChangeAllEntry } from './change-all-entry.tsx';
import { priceRow } from './price-change.ts';
import { PriceLine } from './price-line.tsx';
import { type BulkPrice, useBulkPrice, type WholeSearch } from './use-bulk-price.ts';

interface BulkPriceDialogProps {
  produtos: readonly Produto[];
  todosDaBusca?: WholeSearch;
  /** After the save and after its undoing. */
  onAlterado: () => void;
  onClose: () => void;
}

/** Mounted once per opening: the change can be undone for as long as the dialog stays. */
export function BulkPriceDialog({ produtos, todosDaBusca, onAlterado, onClose }: BulkPriceDialogProps) {
  const bulk = useBulkPrice(produtos, onAlterado);
  return (
    <Dialog open onOpenChange={() => !bulk.isBusy && onClose()} onOpenAutoFocus={focusFrame}>
      <DialogHeader
        icon={<CircleDollarSign />}
        title="Alterar preços"
        subtitle={bulk.saved ? 'Concluído' : counted(bulk.produtos.length, 'produto')}
      />
      {bulk.saved ? (
        <Done bulk={bulk} saved={bulk.saved} onClose={onClose} />
      ) : (
        <Editing bulk={bulk} todosDaBusca={todosDaBusca} onClose={onClose} />
      )}
    </Dialog>
  );
}

/** No field takes the focus, so a phone's keyboard doesn't cover the list. */
function focusFrame(event: Event) {
  event.preventDefault();
  (event.target as HTMLElement).focus();
}

interface ViewProps {
  bulk: BulkPrice;
  onClose: () => void;
}

function Editing({ bulk, todosDaBusca, onClose }: ViewProps & { todosDaBusca?: WholeSearch }) {
  const { produtos, changedCount, hasInvalid, isBusy, isIncluding, failure } = bulk;
  const list = useRef<HTMLDivElement>(null);
  useTypedWork(changedCount > 0, list);
  return (
    <>
      <ChangeAllEntry onApply={bulk.changeAll} disabled={isBusy || isIncluding} />
      <DialogBody ref={list} data-page-scroll className="relative py-3">
        {todosDaBusca && produtos.length < todosDaBusca.total && (
          <Button
            className="mb-3 w-full"
            icon={<ListPlus />}
            busy={isIncluding && 'Carregando...'}
            disabled={isBusy}
            onClick={() => bulk.include(todosDaBusca)}
          >
            Incluir todos os {todosDaBusca.total} da busca
          </Button>
        )}
        <VirtualList rows={produtos} rowHeight={56}>
          {(produto) => (
            <PriceLine
              produto={produto}
              row={priceRow(produto, bulk.texts)}
              readOnly={isBusy}
              onType={(text) => bulk.type(produto.id, text)}
            />
          )}
        </VirtualList>
      </DialogBody>
      <div className="shrink-0 space-y-2 px-5 py-3 empty:hidden">
        {produtos.some(hasWholesalePrice) && <Notice>Os preços de atacado não mudam.</Notice>}
        {failure && <Notice tone="danger">{failure}</Notice>}
        {hasInvalid && <Notice tone="warning">Tem preço vazio ou zerado na lista.</Notice>}
      </div>
      <DialogFooter>
        <Button disabled={isBusy} onClick={onClose}>
          Cancelar
        </Button>
        <SaveButton loading={isBusy} disabled={changedCount === 0 || hasInvalid || isIncluding} onSave={bulk.save}>
          {changedCount === 0 ? 'Salvar' : `Salvar ${counted(changedCount, 'preço')}`}
        </SaveButton>
      </DialogFooter>
    </>
  );
}

function Done({ bulk, saved, onClose }: ViewProps & { saved: NonNullable<BulkPrice['saved']> }) {
  const { undone, isBusy, failure } = bulk;
  const { alteracao_id, alterados } = saved;
  return (
    <>
      <DialogBody aria-live="polite">
        {undone ? (
          <EmptyState icon={<Undo2 />} title="Alteração desfeita" description={undoneText(undone)} />
        ) : (
          <EmptyState
            icon={<CircleCheck className="text-success" />}
            title="Preços salvos"
            description={`${counted(alterados, 'produto')} com preço novo. Os caixas recebem na hora.`}
          />
        )}
        {failure && <Notice tone="danger">{failure}</Notice>}
      </DialogBody>
      <DialogFooter>
        {alteracao_id && !undone && (
          <Button icon={<Undo2 />} busy={isBusy && 'Desfazendo...'} onClick={() => bulk.undo(alteracao_id)}>
            Desfazer
          </Button>
        )}
        <Button variant="primary" disabled={isBusy} onClick={onClose}>
          Pronto
        </Button>
      </DialogFooter>
    </>
  );
}

function undoneText({ restaurados, ignorados }: NonNullable<BulkPrice['undone']>): string {
  const restored = `${counted(restaurados, 'produto')} ${restaurados === 1 ? 'voltou' : 'voltaram'} ao preço anterior.`;
  if (!ignorados?.length) return restored;
  return `${restored} ${ignorados.length} foram alterados de novo depois e ficaram como estão.`;
}
