import './data/start-up.ts';
import './styles.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { getDesktopBridge } from './data/desktop-bridge.ts';
import { AppRoot } from './shell/root.tsx';
import { discardOldPrintSettings } from './shell/start-up/old-print-settings.ts';
import { consumeAuthHandoff } from './shell/start-up/session-handoff.ts';

// Not awaited here: what is loaded later imports this script, and would wait for it in turn.
void start();

async function start(): Promise<void> {
  const container = document.getElementById('root');
  if (!container) throw new Error('A página não tem onde mostrar a interface.');
  if (getDesktopBridge()) {
    await Promise.all([import('./data/desktop-start-up.ts'), import('./printing/automatic/register-auto-printing.ts')]);
  }
  discardOldPrintSettings();
  consumeAuthHandoff();
  createRoot(container).render(
    <StrictMode>
      <AppRoot />
    </StrictMode>,
  );
}
