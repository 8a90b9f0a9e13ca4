import type { QueryKey } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage, toastApiError } from '../../data/api-error.ts';
import { isServerRefusal, isUnanswered } from '../../data/network-failure.ts';
import { queryClient } from '../../data/query-client.ts';
import { withinTime } from '../../data/time-limit.ts';
import { releasePageWork } from '../typed-work.ts';
import { toast } from '../ui/toast.ts';
import { useIsMounted } from '../use-is-mounted.ts';
import { createRetryIds, type Once } from './retry-ids.ts';

export interface Save<Answer> {
  /** The calls. A POST sends `once(body)`, so that a retry isn't booked twice. */
  write: (once: Once) => Promise<Answer>;
  /** The toast after the answer. */
  success?: News | ((answer: Answer) => News);
  /**
   * The title of the toast with the server's reason ("Erro" without one), or a function that tells the failure its own
   * way. `inForm` leaves the telling to `error`, as long as the form is there to show it.
   */
  failure?: string | ((error: unknown) => unknown) | typeof inForm;
  /**
   * The lists to read again, after a failure too: the server may have taken the write. Keys are read in the background;
   * a function's promise keeps a successful save busy, for eight seconds at most.
   */
  refresh?: readonly QueryKey[] | (() => unknown);
  /** Fills or closes the form. Left out when the answer comes after the component has gone. */
  onSaved?: (answer: Answer) => void;
  /** `onSaved` goes to another page. The form stays busy until that has opened, or a second press would save again. */
  leavesPage?: boolean;
  /** Where one hook serves a list: the record written. Different rows are saved side by side. */
  row?: string;
}

type News = string | readonly [title: string, description: string];

export const inForm = Symbol('inForm');

const LONGEST_READ_MS = 8000;

const earlierTry = [
  'Confira se não ficou em dobro',
  'A tentativa anterior, com outros dados, ficou sem resposta e pode ter sido gravada também.',
] as const;

const earlierStands = [
  'Confira se já não foi gravado',
  'A tentativa anterior ficou sem resposta e pode ter sido gravada.',
] as const;

/**
 * Every write that a user starts but the counter's sale: a form's save, a row's switch, a deletion, a payment. A dialog is mounted
 * once per opening (`isOpen && <Form key={id} />`); that keeps the late answer of one opening away from the next.
 */
export function useSave() {
  const [running] = useState(() => new Set<string>());
  const [busyRows, setBusyRows] = useState<readonly string[]>([]);
  const [error, setError] = useState<string | null>(null);
  const [retryIds] = useState(createRetryIds);
  /** By row: takes away the news of a failed try, which would contradict that of the next. */
  const [failures] = useState(() => new Map<string, () => void>());
  const isMounted = useIsMounted();

  /** Answers whether it was saved. A second press is dropped at once, also before the next drawing. */
  async function run<Answer>({ row = '', ...save }: Save<Answer>): Promise<boolean> {
    if (running.has(row)) return false;
    running.add(row);
    setBusyRows([...running]);
    setError(null);
    failures.get(row)?.();
    let isSaved = false;
    try {
      isSaved = await carryOut(save, row);
    } finally {
      if (!isSaved || !save.leavesPage) running.delete(row);
      setBusyRows([...running]);
    }
    return isSaved;
  }

  async function carryOut<Answer>(save: Save<Answer>, row: string) {
    const { write, success, failure, refresh, onSaved } = save;
    let answer: Answer;
    try {
      answer = await write(retryIds.forTry(row));
    } catch (reason) {
      if (isUnanswered(reason)) retryIds.leaveOpen(row);
      if (isJudged(reason)) retryIds.refuse(row);
      void readAgain(refresh);
      setError(apiErrorMessage(reason));
      const news = toast.untilSolved(() => {
        if (failure !== inForm) tellFailure(reason, failure);
        else if (!isMounted.current) tellFailure(reason);
        if (!isUnanswered(reason) && retryIds.isEarlierOpen(row)) toast.recurringError(...earlierStands);
      });
      failures.set(row, news);
      return false;
    }
    const mayBeTwice = retryIds.isEarlierOpen(row);
    retryIds.settle(row);
    if (success) tellSuccess(typeof success === 'function' ? success(answer) : success);
    if (mayBeTwice) toast.warning(...earlierTry);
    await withinTime(Promise.resolve(readAgain(refresh)), LONGEST_READ_MS).catch(() => undefined);
    if (save.leavesPage) releasePageWork();
    if (isMounted.current) onSaved?.(answer);
    return true;
  }

  return {
    run,
    isSaving: busyRows.length > 0,
    isSavingRow: (row: string) => busyRows.includes(row),
    /** Why the last try failed, for `FormModal`. */
    error,
  };
}

/** Whoever isn't let in hears nothing about the write itself. */
function isJudged(reason: unknown): boolean {
  return isServerRefusal(reason) && ![401, 403].includes(reason.response.status);
}

function readAgain(refresh: Save<unknown>['refresh'] = []): unknown {
  if (typeof refresh === 'function') return refresh();
  for (const queryKey of refresh) void queryClient.invalidateQueries({ queryKey });
}

function tellFailure(reason: unknown, failure?: string | ((error: unknown) => unknown)): void {
  if (typeof failure === 'function') failure(reason);
  else toastApiError(toast.error, reason, failure);
}

function tellSuccess(news: News): void {
  if (typeof news === 'string') toast.success(news);
  else toast.success(...news);
}
