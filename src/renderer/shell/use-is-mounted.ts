import { useEffect, useRef } from 'react';

/** For an answer that may arrive after its dialog was closed. */
export function useIsMounted() {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
