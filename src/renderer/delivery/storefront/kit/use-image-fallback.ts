import { useState } from 'react';

/** For a picture that gives way to something else where it is missing or can't be loaded. A new address is tried again. */
export function useImageFallback(src: string | null | undefined) {
  const [failed, setFailed] = useState<string | null>(null);
  return {
    temFoto: Boolean(src) && failed !== src,
    aoFalhar: () => setFailed(src ?? null),
  };
}
