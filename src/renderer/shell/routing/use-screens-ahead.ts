import { useEffect } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { loadAhead } from '../lazy-component.ts';
import { isTouchScreen } from '../ui/touch-screen.ts';
import { mainRoutes } from './main-routes.tsx';
import { linkedPath } from './opened-path.ts';

/** A screen loads while the pointer is still on the way to pressing its link. */
export function useScreensAhead(): void {
  useEffect(() => {
    document.addEventListener('pointerover', loadLinkedScreen);
    return () => document.removeEventListener('pointerover', loadLinkedScreen);
  }, []);
}

/**
 * No finger hovers: on touch the screens that these links lead to load one after the other while the page has nothing else to
 * load, so that the one that is tapped has the line to itself.
 */
export function useTouchedScreensAhead(links: readonly { href: string }[]): void {
  const paths = links.map(({ href }) => href).join(' ');
  useEffect(() => {
    if (!isTouchScreen()) return;
    let isWanted = true;
    void loadInTurn(paths.split(' '), () => isWanted);
    return () => {
      isWanted = false;
    };
  }, [paths]);
}

async function loadInTurn(paths: readonly string[], isWanted: () => boolean): Promise<void> {
  for (const path of paths) {
    do await new Promise((resolve) => setTimeout(resolve, REST_MS));
    while (queryClient.isFetching() > 0);
    if (!isWanted()) return;
    await loadScreen(path);
  }
}

const REST_MS = 150;

function loadLinkedScreen({ target }: PointerEvent): void {
  const link = target instanceof Element ? target.closest('a[href]') : null;
  if (link) void loadScreen(linkedPath(link));
}

async function loadScreen(linked: string | undefined): Promise<void> {
  const route = mainRoutes.find(({ path }) => path === linked);
  if (route) await loadAhead(route.page);
}
