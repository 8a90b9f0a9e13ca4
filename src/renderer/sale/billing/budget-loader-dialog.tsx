import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { FileText, LoaderCircle, Search, User } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import type { Orcamento } from '../../quotes/orcamento-record.ts';
import { orcamentosQuery } from '../../quotes/orcamentos.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { pressableRowClasses, useRowKeys } from '../../shell/ui/tables/row-keys.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { LoadedSale } from '../sale-in-progress.ts';
import { readQuoteToBill } from './read-billed.ts';

interface BudgetLoaderDialogProps {
  open: boolean;
  onClose: () => void;
  /** Gets the sale that bills the chosen quote; `onClose` follows. */
  onCarregar: (sale: LoadedSale) => void;
}

/** Finds a quote that the customer has in hand, to bill it at the counter. */
export function BudgetLoaderDialog({ open, onClose, onCarregar }: BudgetLoaderDialogProps) {
  function take(sale: LoadedSale) {
    onCarregar(sale);
    onClose();
  }

  return (
    <Dialog open={open} onOpenChange={(stays) => !stays && onClose()}>
      <DialogHeader
        icon={<FileText />}
        title="Buscar Orçamento"
        subtitle="Selecione um orçamento emitido ou entregue para carregar no caixa"
      />
      <QuoteSearch onRead={take} />
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
      </DialogFooter>
    </Dialog>
  );
}

function QuoteSearch({ onRead }: { onRead: (sale: LoadedSale) => void }) {
  const [text, setText] = useState('');
  const search = useDebounced(text, 300);
  const list = useQuery({
    ...orcamentosQuery(search, 'emitido,entregue', 1, 20),
    placeholderData: keepPreviousData,
    // A quote that was billed a moment ago must not show again.
    gcTime: 0,
  });
  const [readingId, setReadingId] = useState<string | null>(null);
  const isMounted = useIsMounted();
  const inside = useRowKeys(search !== text || list.isPending || list.isPlaceholderData);

  async function choose(id: string) {
    if (readingId) return;
    setReadingId(id);
    try {
      const sale = await readQuoteToBill(id);
      if (isMounted.current) onRead(sale);
    } catch (error) {
      if (isMounted.current) toastApiError(toast.error, error, 'Erro ao carregar orçamento');
    } finally {
      setReadingId(null);
    }
  }

  const orcamentos = list.data?.data ?? [];
  return (
    <>
      <div ref={inside} className="shrink-0 border-b border-line px-5 py-3">
        <TextField
          {...typedByHand}
          type="search"
          icon={list.isFetching ? <LoaderCircle className="animate-spin" /> : <Search />}
          value={text}
          onChange={(event) => setText(event.target.value)}
          placeholder="Buscar por número ou cliente..."
          aria-label="Buscar por número ou cliente"
        />
      </div>
      <DialogBody className="px-gutter-2 py-2 sm:h-96 sm:flex-auto">
        {orcamentos.length > 0 ? (
          <ul>
            {orcamentos.map((orcamento) => (
              <QuoteRow
                key={orcamento.id}
                orcamento={orcamento}
                isReading={readingId === orcamento.id}
                onChoose={() => choose(orcamento.id)}
              />
            ))}
          </ul>
        ) : list.isFetching ? (
          <LoadingRows rows={3} />
        ) : list.isError ? (
          <ErrorState onRetry={() => list.refetch()} />
        ) : (
          <EmptyState
            icon={<FileText />}
            title="Nenhum orçamento emitido ou entregue encontrado"
            description={search.trim() ? 'Tente buscar por outro termo' : 'Não há orçamentos emitidos ou entregues'}
          />
        )}
      </DialogBody>
    </>
  );
}

interface QuoteRowProps {
  orcamento: Orcamento;
  isReading: boolean;
  onChoose: () => void;
}

function QuoteRow({ orcamento: { numero, cliente_nome, valor_total_centavos }, isReading, onChoose }: QuoteRowProps) {
  return (
    <li>
      <button type="button" data-row aria-busy={isReading} onClick={onChoose} className={pressableRowClasses}>
        <span className="min-w-0 flex-1">
          <span className="block text-base font-medium">#{numero}</span>
          {cliente_nome && (
            <span className="flex items-center gap-1 text-ink-muted" title={cliente_nome}>
              <User className="size-4 shrink-0" />
              <span className="truncate">{cliente_nome}</span>
            </span>
          )}
        </span>
        {isReading && <LoaderCircle className="size-4 animate-spin text-ink-muted" />}
        <span className="money text-base font-semibold">{formatCentavos(valor_total_centavos)}</span>
      </button>
    </li>
  );
}
