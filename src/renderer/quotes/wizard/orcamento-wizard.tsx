import { useQuery } from '@tanstack/react-query';
import { ArrowLeft, FilePlus } from 'lucide-react';
import { useDeferredValue, useEffect } from 'react';
import { useLocation, useSearch } from 'wouter';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { PageButton } from '../../shell/page/page-button.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { useWayBackTo } from '../../shell/routing/use-may-open.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { QuoteForm } from './quote-form.tsx';
import { type AskedQuote, askedQuote, blankQuote, quoteStartQuery } from './quote-start.ts';

/** Writes a quote: a new one, a stored one anew, a copy, or the first of a pedido. */
export function OrcamentoWizard() {
  // The page stays until the next one is ready, and would be a blank quote meanwhile.
  const search = useDeferredValue(useSearch());
  return <Wizard key={search} asked={askedQuote(search)} />;
}

function Wizard({ asked }: { asked: AskedQuote }) {
  const [, navigate] = useLocation();
  const list = useWayBackTo('/orcamentos', '/pedidos');
  const start = useQuery(quoteStartQuery(asked));
  const company = useQuery(empresaAtualQuery());

  useEffect(() => {
    if (!start.isLoadingError) return;
    toast.error('Erro', asked.failure);
    if (asked.source !== 'pedido') navigate(list);
  }, [start.isLoadingError]);

  const header = (
    <PageHeader
      icon={FilePlus}
      title={asked.title}
      subtitle={asked.subtitle}
      actions={
        <PageButton icon={<ArrowLeft />} onClick={() => navigate(list)}>
          Voltar
        </PageButton>
      }
    />
  );
  // A pedido that can't be read leaves an empty quote to write.
  const filled = start.data ?? (start.isError && asked.source === 'pedido' ? blankQuote() : null);
  if (filled && company.data) {
    return <QuoteForm header={header} asked={asked} start={filled} company={company.data} />;
  }
  return (
    <PageFrame header={header}>
      {company.isError ? (
        <ErrorState onRetry={() => company.refetch()} retrying={company.isFetching} />
      ) : (
        <LoadingRows rows={6} className="rounded-card bg-surface px-4 shadow-card" />
      )}
    </PageFrame>
  );
}
