import type { ReactNode } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { Button } from '../ui/button.tsx';
import { ErrorState } from '../ui/error-state.tsx';
import { Notice } from '../ui/notice.tsx';

/** What a list needs to know of the query that reads it. */
export interface ListQuery {
  isError: boolean;
  isFetching: boolean;
  error?: unknown;
  refetch: () => unknown;
}

export interface ListStatesProps<Row> {
  /** Undefined until they have been read. */
  rows: readonly Row[] | undefined;
  query?: ListQuery;
  /** The list's own words for a failed read; the server's reason stands below them. */
  failed?: string;
  skeleton: ReactNode;
  empty: ReactNode;
  children: (rows: readonly Row[]) => ReactNode;
}

/** A list, grid or board that is on its way, failed, empty or there. After a failed refresh its rows stay. */
export function ListStates<Row>({ rows, query, failed, skeleton, empty, children }: ListStatesProps<Row>) {
  if (query?.isError && !rows?.length) {
    return (
      <ErrorState
        title={failed}
        description={refusalMessage(query.error, '') || undefined}
        onRetry={() => query.refetch()}
        retrying={query.isFetching}
      />
    );
  }
  if (!rows) return skeleton;
  if (rows.length === 0) return empty;
  return (
    <>
      {query && <FailedReadNotice query={query}>Não foi possível atualizar a lista.</FailedReadNotice>}
      {children(rows)}
    </>
  );
}

/** Above what stays on the screen although its read has failed. */
export function FailedReadNotice({ query, children }: { query: ListQuery; children: string }) {
  if (!query.isError) return null;
  return (
    <Notice tone="danger">
      <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
        <span className="grow basis-52">{children}</span>
        <Button size="sm" busy={query.isFetching} onClick={() => query.refetch()}>
          Tentar Novamente
        </Button>
      </div>
    </Notice>
  );
}
