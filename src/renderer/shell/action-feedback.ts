/*
 * Tracks one button's action as idle, loading or success, and hands its result or error on to the
 * caller. Each change made through `begin` takes a new run number, so an older action that ends
 * late can't overwrite the state of a newer one.
 */
import { useEffect, useRef, useState } from 'react';

export type ActionFeedbackState = 'idle' | 'loading' | 'success';

/** Lets a button show that its action runs and, for a moment, that it went well. An action that answers false did not. */
export function useActionFeedback({ successDurationMs = 1400 } = {}) {
  const [state, setState] = useState<ActionFeedbackState>('idle');
  const run = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  function begin(next: ActionFeedbackState): number {
    clearTimeout(timer.current);
    setState(next);
    run.current += 1;
    return run.current;
  }

  async function runWithFeedback<Result>(action: () => Promise<Result> | Result): Promise<Result> {
    const thisRun = begin('loading');
    let result: Result;
    try {
      result = await action();
    } catch (error) {
      if (thisRun === run.current) begin('idle');
      throw error;
    }
    // A newer run or a reset has taken over; the caller still gets the result.
    if (thisRun !== run.current) return result;
    if (result === false) {
      begin('idle');
    } else {
      begin('success');
      timer.current = setTimeout(() => setState('idle'), successDurationMs);
    }
    return result;
  }

  useEffect(
    () => () => {
      clearTimeout(timer.current);
      // Makes an action that ends after unmounting count as outdated, so it starts no timer.
      run.current += 1;
    },
    [],
  );

  return {
    state,
    isLoading: state === 'loading',
    isSuccess: state === 'success',
    runWithFeedback,
    reset: () => void begin('idle'),
  };
}
