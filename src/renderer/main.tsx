import './data/start-up.ts';
import './printing/register-auto-printing.ts';
import './styles.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { discardOldPrintSettings } from './shell/old-print-settings.ts';
import { AppRoot } from './shell/root.tsx';
import { consumeAuthHandoff } from './shell/session-handoff.ts';

const container = document.getElementById('root');
if (!container) throw new Error('A página não tem onde mostrar a interface.');
discardOldPrintSettings();
consumeAuthHandoff();
createRoot(container).render(
  <StrictMode>
    <AppRoot />
  </StrictMode>,
);
