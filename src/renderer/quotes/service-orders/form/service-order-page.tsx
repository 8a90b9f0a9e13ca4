/*
 * Loads what the service order form needs, the start of the order and the company, and shows the
 * form once both are there. The address decides between the two uses: with editar the named order
 * is read, and without it, or with an empty one, the start is a blank order. An order that can't
 * be loaded leads back to the list with a message, while a company that can't be loaded offers a
 * retry in place.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { ArrowLeft, Wrench } from 'lucide-react';
import { useDeferredValue, useEffect } from 'react';
import { useLocation, useSearch } from 'wouter';
import { refusalMessage } from '../../../data/api-error.ts';
import { empresaAtualQuery } from '../../../data/company/empresa.ts';
import { PageButton } from '../../../shell/page/page-button.tsx';
import { PageFrame } from '../../../shell/page/page-frame.tsx';
import { PageHeader } from '../../../shell/page/page-header.tsx';
import { useWayBackTo } from '../../../shell/routing/use-may-open.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { LoadingRows } from '../../../shell/ui/tables/loading-rows.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { blankServiceOrder } from './service-order-draft.ts';
import { ServiceOrderForm } from './service-order-form.tsx';
import { readServiceOrderStart } from './service-order-start.ts';

/** Opens a service order, or edits the one that the address names: /ordens-servico/criar?editar=12. */
export function OrdemServicoForm() {
  const [, navigate] = useLocation();
  const list = useWayBackTo('/ordens-servico');
  // The page stays until the next one is ready, and would be a blank order meanwhile.
  const editar = new URLSearchParams(useDeferredValue(useSearch())).get('editar') || null;
  const start = useQuery(serviceOrderStartQuery(editar));
  // Needed before the form can show, since its segment decides between device and vehicle fields.
  const company = useQuery(empresaAtualQuery());

  // isLoadingError is true only when the first read failed and there is no data to show. As the
  // sole dependency, it keeps the message and the navigation from repeating on each render.
  useEffect(() => {
    if (!start.isLoadingError) return;
    toast.error('Erro', refusalMessage(start.error, 'Não foi possível carregar a ordem de serviço.'));
    navigate(list);
  }, [start.isLoadingError]);

  // Shared by the form and the waiting page, so the title and the way back are there from the
  // start.
  const header = (
    <PageHeader
      icon={Wrench}
      title={editar ? 'Editar Ordem de Serviço' : 'Nova Ordem de Serviço'}
      subtitle={editar ? 'Atualize os dados desta OS' : 'Preencha os dados para abrir a OS'}
      actions={
        <PageButton icon={<ArrowLeft />} onClick={() => navigate(list)}>
          Voltar
        </PageButton>
      }
    />
  );
  // The key gives each order a form of its own. Without it, going from one order to another could
  // keep the state of the first.
  if (start.data && company.data) {
    return (
      <ServiceOrderForm key={editar} header={header} editedId={editar} start={start.data} company={company.data} />
    );
  }
  // A failed order has no error view here, as the effect above leaves the page; the rows show
  // until then.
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

/** Read afresh for each opening, and once: what is read again meanwhile wipes nothing that was typed. */
const serviceOrderStartQuery = (id: string | null) =>
  queryOptions({
    queryKey: ['ordem-servico-em-edicao', id],
    // Runs for a stored order only: a new one has initial data that never goes stale. With a
    // gcTime of 0 the result is dropped once the page is left, so the next opening reads again.
    queryFn: () => readServiceOrderStart(id),
    initialData: id ? undefined : blankServiceOrder,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
