import { type ChangeEvent, useEffect, useRef, useState } from 'react';

export type NewLogo = ReturnType<typeof useNewLogo>;

/** A picture chosen on this machine, shown before it is sent. Leaving the file chooser without a choice keeps the one before. */
export function useNewLogo() {
  const input = useRef<HTMLInputElement>(null);
  const [file, setFile] = useState<File | null>(null);
  const [preview, setPreview] = useState<string | null>(null);

  function choose({ target }: ChangeEvent<HTMLInputElement>) {
    const chosen = target.files?.[0];
    if (!chosen) return;
    setFile(chosen);
    setPreview(URL.createObjectURL(chosen));
    // Else the same file, corrected meanwhile, can't be chosen again.
    target.value = '';
  }

  function forget() {
    setFile(null);
    setPreview(null);
  }

  useEffect(() => {
    if (preview) return () => URL.revokeObjectURL(preview);
  }, [preview]);

  return { input, file, preview, choose, forget };
}
