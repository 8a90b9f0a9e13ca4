import { contextBridge, ipcRenderer } from 'electron';
import { buildBridge } from './expose-bridge.ts';

const SERVER_ARGUMENT = '--tolvarin-server=';

contextBridge.exposeInMainWorld('tolvarinDesktop', buildBridge(send));

const server = process.argv.find((argument) => argument.startsWith(SERVER_ARGUMENT));
if (server) contextBridge.exposeInMainWorld('tolvarinServer', server.slice(SERVER_ARGUMENT.length));

/** Electron wraps the host's message in one of its own; the screens show it, so only the host's is passed on. */
async function send(channel: string, argument?: unknown): Promise<unknown> {
  try {
    return await ipcRenderer.invoke(channel, argument);
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error);
    throw new Error(message.replace(/^Error invoking remote method '[^']*': (\w*Error: )?/, ''));
  }
}
