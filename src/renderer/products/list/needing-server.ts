import { isOfflineMode } from '../../data/offline-mode.ts';
import type { Action } from '../../shell/page/action.tsx';
import { toast } from '../../shell/ui/toast.ts';

/** Disabled without a connection, and refused where the line dropped after it was drawn. */
export function needingServer<Given extends Action>(action: Given, isOffline: boolean, why: string): Given {
  return {
    ...action,
    disabled: isOffline ? why : action.disabled,
    run: () => (isOfflineMode() ? toast.error('Disponível somente online', why) : action.run()),
  };
}
