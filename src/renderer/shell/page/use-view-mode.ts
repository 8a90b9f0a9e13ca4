import { useState } from 'react';
import type { ViewMode } from './view-mode-toggle.tsx';

/** Cards or a list, as this device last had it under the key. */
export function useViewMode(storageKey: string, usual: ViewMode = 'card') {
  const [viewMode, setViewMode] = useState<ViewMode>(() => {
    const stored = localStorage.getItem(storageKey);
    return stored === 'card' || stored === 'list' ? stored : usual;
  });

  function choose(mode: ViewMode) {
    setViewMode(mode);
    localStorage.setItem(storageKey, mode);
  }

  return [viewMode, choose] as const;
}
