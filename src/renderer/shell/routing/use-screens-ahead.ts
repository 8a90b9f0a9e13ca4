import { useIsFetching } from '@tanstack/react-query';
import { useEffect } from 'react';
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
  const isResting = useIsFetching() === 0;
  const paths = links.map(({ href }) => href).join(' ');
  useEffect(() => {
    if (!isResting || !isTouchScreen()) return;
    let isWanted = true;
    const timer = setTimeout(async () => {
      for (const path of paths.split(' ')) if (isWanted) await loadScreen(path);
    }, REST_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [isResting, paths]);
}

const REST_MS = 300;

function loadLinkedScreen({ target }: PointerEvent): void {
  const link = target instanceof Element ? target.closest('a[href]') : null;
  if (link) void loadScreen(linkedPath(link));
}

async function loadScreen(linked: string | undefined): Promise<void> {
  const route = mainRoutes.find(({ path }) => path === linked);
  if (route) await loadAhead(route.page);
}
