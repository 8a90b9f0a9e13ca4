import { useRef, useState } from 'react';

/** For a write that must not go out twice: what is asked for while one runs is dropped, also before the next drawing. */
export function useSingleRun() {
  const [isRunning, setIsRunning] = useState(false);
  const running = useRef(false);

  /** Answers what the work answers, or false when it was dropped. */
  async function run<Outcome>(work: () => Promise<Outcome>): Promise<Outcome | false> {
    if (running.current) return false;
    running.current = true;
    setIsRunning(true);
    try {
      return await work();
    } finally {
      running.current = false;
      setIsRunning(false);
    }
  }

  return { isRunning, run };
}
