import { useEffect } from 'react';
import { loadAhead } from '../lazy-component.ts';
import { mainRoutes } from './main-routes.tsx';
import { linkedPath } from './opened-path.ts';

/** A screen loads while the pointer is still on the way to pressing its link. */
export function useScreensAhead(): void {
  useEffect(() => {
    document.addEventListener('pointerover', loadLinkedScreen);
    return () => document.removeEventListener('pointerover', loadLinkedScreen);
  }, []);
}

function loadLinkedScreen({ target }: PointerEvent): void {
  const link = target instanceof Element ? target.closest('a[href]') : null;
  const route = link && mainRoutes.find(({ path }) => path === linkedPath(link));
  if (route) loadAhead(route.page);
}
