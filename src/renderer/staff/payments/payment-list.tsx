import { ReceiptText } from 'lucide-react';
import type { ReactNode } from 'react';
import { type ListQuery, ListStates } from '../../shell/page/list-states.tsx';
import type { Paging } from '../../shell/page/paging.ts';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { StaffPhoto } from '../staff-photo.tsx';

/** What a tab shows: a list of which the user sees one page. */
export interface PagedList<Row> {
  query: ListQuery;
  rows: readonly Row[] | undefined;
  paging: Paging;
}

interface PaymentListProps<Row> {
  title: string;
  list: PagedList<Row>;
  emptyText: string;
  children: (row: Row) => ReactNode;
}

export function PaymentList<Row>({ title, list: { query, rows, paging }, emptyText, children }: PaymentListProps<Row>) {
  return (
    <>
      <h3 className="mb-2 font-semibold">{title}</h3>
      <ListStates
        rows={rows}
        query={query}
        skeleton={<LoadingRows rows={3} />}
        empty={<EmptyState icon={<ReceiptText />} title={emptyText} />}
      >
        {(shown) => <ul className="divide-y divide-line">{shown.map(children)}</ul>}
      </ListStates>
      {paging.pageCount > 1 && <Pager paging={paging} />}
    </>
  );
}

function Pager({ paging: { page, pageCount, goTo } }: { paging: Paging }) {
  return (
    <nav aria-label="Páginas" className="flex items-center justify-center gap-3 pt-3">
      <Button disabled={page === 1} onClick={() => goTo(page - 1)}>
        Anterior
      </Button>
      <span role="status" className="text-ink-muted tabular-nums">
        Página {page} de {pageCount}
      </span>
      <Button disabled={page === pageCount} onClick={() => goTo(page + 1)}>
        Próxima
      </Button>
    </nav>
  );
}

interface PaymentRowProps {
  nome: string;
  foto: string;
  /** Stands right after the name. */
  mark?: ReactNode;
  amount: ReactNode;
  actions: ReactNode;
  /** Under the name. */
  children?: ReactNode;
}

export function PaymentRow({ nome, foto, mark, amount, actions, children }: PaymentRowProps) {
  return (
    <li className="flex flex-wrap items-center gap-x-4 gap-y-2 py-3">
      <StaffPhoto url={foto} />
      <div className="min-w-0 flex-1 basis-40">
        <p className="flex items-center gap-2">
          <span className="truncate font-medium" title={nome}>
            {nome}
          </span>
          {mark}
        </p>
        <div className="flex flex-wrap gap-x-3 gap-y-1 text-xs text-ink-muted tabular-nums empty:hidden">
          {children}
        </div>
      </div>
      <p className="money text-right text-base font-semibold">{amount}</p>
      <div className="flex gap-2 max-sm:w-full max-sm:*:h-12 max-sm:*:flex-1">{actions}</div>
    </li>
  );
}
