import './data/start-up.ts';
import './printing/automatic/register-auto-printing.ts';
import './styles.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { AppRoot } from './shell/root.tsx';
import { discardOldPrintSettings } from './shell/start-up/old-print-settings.ts';
import { consumeAuthHandoff } from './shell/start-up/session-handoff.ts';

const container = document.getElementById('root');
if (!container) throw new Error('A página não tem onde mostrar a interface.');
discardOldPrintSettings();
consumeAuthHandoff();
createRoot(container).render(
  <StrictMode>
    <AppRoot />
  </StrictMode>,
);
