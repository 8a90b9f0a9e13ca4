import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { GuestRoot } from './shell/guest-root.tsx';

export function startGuestPages(container: HTMLElement): void {
  createRoot(container).render(
    <StrictMode>
      <GuestRoot />
    </StrictMode>,
  );
}
