import { useRef } from 'react';
import { useIsMounted } from './use-is-mounted.ts';

/** Begins a task and answers a way to ask whether it still counts: not after a later one, nor once the screen is gone. */
export function useLatestTask(): () => () => boolean {
  const latest = useRef(0);
  const isMounted = useIsMounted();
  return () => {
    const task = ++latest.current;
    return () => isMounted.current && task === latest.current;
  };
}
