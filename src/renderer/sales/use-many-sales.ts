import { type QueryCacheNotifyEvent, QueryObserver } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { queryClient } from '../data/query-client.ts';
import { READS_AT_A_TIME } from '../data/six-at-a-time.ts';
import { readSale } from './many-sales.ts';
import type { VendaDetalhe } from './venda-record.ts';
import { saleDetailKey, saleDetailQuery } from './vendas.ts';

export interface SalesRead {
  /** Those that have arrived, by id. */
  sales: ReadonlyMap<string, VendaDetalhe>;
  failed: ReadonlySet<string>;
}

/**
 * The details of a list of sales as they arrive: `first` (an opened card) before the rest, then in the list's order. A sale
 * marked stale is read again, and none is asked for once the component has gone or the list is empty.
 */
export function useManySales(ids: readonly string[], first: readonly string[] = []) {
  const [read, setRead] = useState<SalesRead>({ sales: new Map(), failed: new Set() });
  const [reader] = useState(() => createSalesReader(setRead));
  const order = JSON.stringify([...first, ...ids]);
  useEffect(() => reader.start(), [reader]);
  useEffect(() => reader.want(JSON.parse(order)), [reader, order]);
  return {
    ...read,
    isLoading: ids.some((id) => !read.sales.has(id) && !read.failed.has(id)),
    /** Asks again for those that failed. */
    retry: reader.retry,
  };
}

export function createSalesReader(onRead: (read: SalesRead) => void) {
  const sales = new Map<string, VendaDetalhe>();
  const failed = new Set<string>();
  const asked = new Set<string>();
  const running = new Set<string>();
  const releases = new Map<string, () => void>();
  let wanted: readonly string[] = [];
  let isReportDue = false;

  function readOn() {
    while (running.size < READS_AT_A_TIME) {
      const id = wanted.find((one) => !asked.has(one) && !running.has(one));
      if (id === undefined) return;
      void read(id);
    }
  }

  async function read(id: string) {
    asked.add(id);
    running.add(id);
    if (!releases.has(id)) releases.set(id, keepInCache(id));
    try {
      sales.set(id, await readSale(id));
      failed.delete(id);
    } catch {
      sales.delete(id);
      failed.add(id);
    }
    running.delete(id);
    reportSoon();
    readOn();
  }

  function reportSoon() {
    if (isReportDue) return;
    isReportDue = true;
    setTimeout(() => {
      isReportDue = false;
      onRead({ sales: new Map(sales), failed: new Set(failed) });
    }, REPORT_PAUSE_MS);
  }

  function followStaleMark(event: QueryCacheNotifyEvent) {
    if (event.type !== 'updated' || event.action.type !== 'invalidate') return;
    const [kind, id] = event.query.queryKey;
    if (kind === saleDetailKey[0] && asked.delete(id)) queueMicrotask(readOn);
  }

  return {
    /** Answers the function that ends the reading. */
    start() {
      const unsubscribe = queryClient.getQueryCache().subscribe(followStaleMark);
      return () => {
        wanted = [];
        unsubscribe();
        for (const release of releases.values()) release();
        releases.clear();
      };
    },
    want(ids: readonly string[]) {
      wanted = ids;
      readOn();
    },
    retry() {
      for (const id of failed) asked.delete(id);
      failed.clear();
      reportSoon();
      readOn();
    },
  };
}

/** A long list is drawn once for all the answers of this time. */
const REPORT_PAUSE_MS = 50;

/** The cache drops what nobody observes, and could then no longer mark it stale. */
function keepInCache(id: string): () => void {
  return new QueryObserver(queryClient, { ...saleDetailQuery(id), enabled: false }).subscribe(() => {});
}
