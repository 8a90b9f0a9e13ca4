import './data/start-up.ts';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { connectClient } from './data/client-connections.ts';
import { getDesktopBridge } from './data/desktop-bridge.ts';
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
  await consumeAuthHandoff();
  createRoot(container).render(
    <StrictMode>
      <AppRoot />
    </StrictMode>,
  );
}
