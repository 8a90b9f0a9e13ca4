import { type AuthBridge, authChannels } from './auth-bridge.ts';
import { type EmpresaBridge, empresaChannels } from './empresa-bridge.ts';
import { type HostBridge, hostChannels } from './host-bridge.ts';
import { type SyncBridge, syncChannels } from './sync-bridge.ts';
import { type VendasBridge, vendasChannels } from './vendas-bridge.ts';

/** All that the interface can ask of the host. Each method sends at most one argument and gets one answer, both plain data. */
export interface TolvarinBridge extends HostBridge, AuthBridge, EmpresaBridge, VendasBridge, SyncBridge {}

/** The channel of each method. */
export const bridgeChannels = {
  ...hostChannels,
  ...authChannels,
  ...empresaChannels,
  ...vendasChannels,
  ...syncChannels,
} as const satisfies Record<keyof TolvarinBridge, string>;

export type BridgeMethod = keyof TolvarinBridge;
export type BridgeRequest<Method extends BridgeMethod> = Parameters<TolvarinBridge[Method]>[0];
export type BridgeAnswer<Method extends BridgeMethod> = Awaited<ReturnType<TolvarinBridge[Method]>>;

declare global {
  /** Present only in the desktop edition. */
  var tolvarinDesktop: TolvarinBridge | undefined;
}
