import './styles.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { Root } from './shell/root.tsx';

const container = document.getElementById('root');
if (!container) throw new Error('A página não tem onde mostrar a interface.');
createRoot(container).render(
  <StrictMode>
    <Root />
  </StrictMode>,
);
