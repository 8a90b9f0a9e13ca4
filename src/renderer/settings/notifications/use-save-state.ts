import { useEffect, useState } from 'react';

export type SaveState = 'idle' | 'salvando' | 'salvo';

/** "salvo" passes by itself after two seconds. */
export function useSaveState() {
  const [estado, setEstado] = useState<SaveState>('idle');
  useEffect(() => {
    if (estado !== 'salvo') return;
    const timer = setTimeout(() => setEstado('idle'), 2000);
    return () => clearTimeout(timer);
  }, [estado]);
  return [estado, setEstado] as const;
}
