/*
 * Reads the state of the desktop host's updates and reinstalls by polling, and starts either on
 * request. Each action writes the status from the host's answer into the polled query, so the
 * screen need not wait for the next poll, and throws when the answer is not ok.
 */
import { queryOptions } from '@tanstack/react-query';
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { DesktopUpdateState } from '../../../../ipc/host-bridge.ts';
import { queryClient } from '../../../data/query-client.ts';

/** The host downloads by itself and tells nobody. */
const polled = { refetchInterval: 5000, gcTime: 0 };
const SETTLING_MS = 1200;

/**
 * With a gcTime of 0 the status is dropped once nobody watches it, so a later visit starts from a
 * new read.
 */
export const updateStatusQuery = (bridge: TolvarinBridge) =>
  queryOptions({ queryKey: ['desktop-update'], queryFn: () => bridge.getUpdateStatus(), ...polled });

export const reinstallStatusQuery = (bridge: TolvarinBridge) =>
  queryOptions({ queryKey: ['desktop-reinstall'], queryFn: () => bridge.getForceReinstallStatus(), ...polled });

export async function checkDesktopUpdates(bridge: TolvarinBridge): Promise<DesktopUpdateState> {
  const { queryKey } = updateStatusQuery(bridge);
  // The timer is set whether the check succeeds or fails, and is not waited for: the answer is
  // used at once, and the status is read again 1200 ms later.
  const { ok, error, status } = await bridge
    .checkForUpdates()
    .finally(() => setTimeout(() => queryClient.invalidateQueries({ queryKey }), SETTLING_MS));
  queryClient.setQueryData(queryKey, status);
  if (!ok) throw new Error(error || 'Não foi possível verificar atualizações agora.');
  return status;
}

/** The host quits after its answer. */
export async function installDesktopUpdate(bridge: TolvarinBridge): Promise<void> {
  const { ok, error, status } = await bridge.installUpdate();
  queryClient.setQueryData(updateStatusQuery(bridge).queryKey, status);
  if (!ok) throw new Error(error || 'Nenhuma atualização está pronta para instalar.');
}

/** The host answers once it has the installer, and then quits. */
export async function forceDesktopReinstall(bridge: TolvarinBridge): Promise<void> {
  const { ok, error, status } = await bridge.forceReinstall();
  queryClient.setQueryData(reinstallStatusQuery(bridge).queryKey, status);
  if (!ok) throw new Error(error || 'Não foi possível forçar a atualização.');
}
