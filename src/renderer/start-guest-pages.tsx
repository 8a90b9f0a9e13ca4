import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { GuestRoot } from './shell/guest-root.tsx';
import { ignoreTypingOverButtons } from './shell/keys/lost-typing.ts';
import { fetchPublicPage } from './shell/routing/public-page.ts';
import type { PublicRoute } from './shell/routing/public-routes.ts';

export async function startGuestPages(container: HTMLElement, opened: PublicRoute): Promise<void> {
  await fetchPublicPage(opened);
  ignoreTypingOverButtons();
  createRoot(container).render(
    <StrictMode>
      <GuestRoot />
    </StrictMode>,
  );
}
