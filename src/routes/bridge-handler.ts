import { forUser } from '../db/database-errors.ts';
import type { BridgeAnswer, BridgeMethod, BridgeRequest } from '../ipc/bridge.ts';
import { bridgeChannels } from '../ipc/bridge.ts';
import type { DesktopShell } from '../main/shell/desktop-shell.ts';

/** Registers the operation that answers a method of the bridge. */
export type HandleBridge = <Method extends BridgeMethod>(
  method: Method,
  operation: (request: BridgeRequest<Method>) => BridgeAnswer<Method> | Promise<BridgeAnswer<Method>>,
) => void;

/** Every channel is registered through this: only the interface itself may call the host, no page or frame beside it. */
export function bridgeHandler(shell: DesktopShell, showsInterface: (address: string) => boolean): HandleBridge {
  return (method, operation) =>
    shell.handle(bridgeChannels[method], async (sender, argument) => {
      if (!sender.isMainWindow || !sender.isTopFrame || !showsInterface(sender.address)) {
        throw new Error('Chamada recusada: ela não veio da janela do Tolvarin.');
      }
      try {
        return await operation((argument ?? undefined) as BridgeRequest<typeof method>);
      } catch (error) {
        throw forUser(error);
      }
    });
}
