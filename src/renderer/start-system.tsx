import './data/start-up.ts';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { connectClient } from './data/client-connections.ts';
import { getDesktopBridge } from './data/desktop-bridge.ts';
import { queueCode } from './sale/search/code-queue.ts';
import { ignoreTypingOverButtons } from './shell/keys/lost-typing.ts';
import { rememberKeys } from './shell/keys/presses.ts';
import { refuseStrayKeys } from './shell/keys/stray-scans.ts';
import { isBoardWatched } from './shell/live/watched-board.ts';
import { AppRoot } from './shell/root.tsx';
import { discardOldPrintSettings } from './shell/start-up/old-print-settings.ts';
import { consumeAuthHandoff } from './shell/start-up/session-handoff.ts';
import { isWorkTyped } from './shell/typed-work.ts';
import { isAnythingEntered } from './shell/ui/dialogs/click-beside.ts';

connectClient({ isWorkTyped: () => isWorkTyped() || isAnythingEntered(), isBoardWatched });

export async function startSystem(container: HTMLElement): Promise<void> {
  if (getDesktopBridge()) {
    await Promise.all([import('./data/desktop-start-up.ts'), import('./printing/automatic/register-auto-printing.ts')]);
  }
  discardOldPrintSettings();
  // Where the browser keeps no login, the login page opens, and says so to whoever logs in.
  await consumeAuthHandoff().catch(console.warn);
  // Listens before any dialog does: one that takes a key stops it.
  rememberKeys();
  refuseStrayKeys(queueCode);
  ignoreTypingOverButtons();
  createRoot(container).render(
    <StrictMode>
      <AppRoot />
    </StrictMode>,
  );
}
