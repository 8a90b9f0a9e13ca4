import { useQuery } from '@tanstack/react-query';
import { ReceiptText, Search, ShoppingCart } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageButton } from '../../shell/page/page-button.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { VirtualList } from '../../shell/page/virtual-list.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { repeat, SkeletonBlock, SkeletonCard } from '../../shell/ui/skeleton.tsx';
import { SaleDetailsDialog } from '../details/sale-details-dialog.tsx';
import { EmissionDialogs } from '../emission/emission-dialogs.tsx';
import { useSaleEmission } from '../emission/use-sale-emission.ts';
import { paymentLabel } from '../payment-label.ts';
import type { VendaBusca } from '../venda-record.ts';
import { saleDetailQuery } from '../vendas.ts';
import { CancelReasonDialog } from './cancel-reason-dialog.tsx';
import type { ReceiptSubject } from './receipt/print-sale.ts';
import { ReceiptFlow } from './receipt/receipt-flow.tsx';
import { SaleCard } from './sale-card.tsx';
import { SearchFilters } from './search-filters.tsx';
import { SearchToolbar } from './search-toolbar.tsx';
import { useSalesSearch } from './use-sales-search.ts';

export function SalesSearchPage() {
  const [, navigate] = useLocation();
  const search = useSalesSearch();
  const { query, sales, cards, selection } = search;
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  const emission = useSaleEmission(sales?.length);
  const [detailsId, setDetailsId] = useState<string | null>(null);
  const details = useQuery(saleDetailQuery(detailsId));
  const [cancelled, setCancelled] = useState<VendaBusca | null>(null);
  const [receipt, setReceipt] = useState<{ sale: ReceiptSubject; answer: (isDone: boolean) => void } | null>(null);

  /** Answers whether it was printed or saved. */
  function offerReceipt(sale: ReceiptSubject): Promise<boolean> {
    return new Promise<boolean>((answer) => setReceipt({ sale, answer })).finally(() => setReceipt(null));
  }

  return (
    <PageFrame
      header={
        <PageHeader
          icon={ReceiptText}
          title="Busca de Vendas"
          subtitle="Pesquise e visualize todas as vendas realizadas"
          isFetching={query.isFetching}
          metrics={sales && [{ label: 'encontradas', value: sales.length, color: 'slate' }]}
          actions={
            <PageButton variant="primary" icon={<ShoppingCart />} onClick={() => navigate('/pos')}>
              Ir para Vendas
            </PageButton>
          }
        />
      }
      filters={
        <>
          <SearchFilters filter={search.filter} onChange={search.changeFilter} onClear={search.clearFilter} />
          <SearchToolbar search={search} formas={formas} />
          <FailedReadNotice query={query}>{`Erro ao buscar vendas: ${apiErrorMessage(query.error)}`}</FailedReadNotice>
        </>
      }
    >
      {query.isPending && !cards && <LoadingCards />}
      {cards?.length === 0 && (
        <EmptyState
          icon={<Search />}
          title="Nenhuma venda encontrada"
          description="Tente ajustar os filtros de busca"
        />
      )}
      {cards && (
        <VirtualList rows={cards} rowHeight={CARD_HEIGHT} filter={search.filter}>
          {(sale) => (
            <SaleCard
              sale={emission.withIssuedNotes(sale)}
              method={paymentLabel(sale.formaPagamento, formas)}
              selection={selection}
              emission={emission}
              onReason={() => setCancelled(sale)}
              onDetails={() => setDetailsId(sale.id)}
              onReceipt={() => offerReceipt(sale)}
            />
          )}
        </VirtualList>
      )}
      {detailsId && (
        <SaleDetailsDialog
          isOpen
          sale={details.data}
          isLoading={details.isPending}
          onRetry={details.isError ? () => details.refetch() : undefined}
          onPrint={async () => (details.data ? offerReceipt(details.data) : false)}
          onNoteCancelled={emission.forgetNote}
          onClose={() => setDetailsId(null)}
        />
      )}
      {cancelled && <CancelReasonDialog sale={cancelled} onClose={() => setCancelled(null)} />}
      {receipt && <ReceiptFlow sale={receipt.sale} onEnd={receipt.answer} />}
      {emission.step && <EmissionDialogs step={emission.step} />}
    </PageFrame>
  );
}

const CARD_HEIGHT = 88;

function LoadingCards() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse space-y-2">
      {repeat(5, (place) => (
        <SkeletonCard key={place} className="h-22 space-y-3 py-4">
          <SkeletonBlock className="h-6 w-1/2" />
          <SkeletonBlock className="h-4 w-1/4" />
        </SkeletonCard>
      ))}
    </div>
  );
}
