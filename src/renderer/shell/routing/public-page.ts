import type { ComponentType } from 'react';
import { lazyComponent } from '../lazy-component.ts';
import { type PublicRoute, publicRoutes } from './public-routes.ts';

const pages = new Map<PublicRoute['load'], ComponentType>(
  publicRoutes.map(({ load }) => [load, lazyComponent(async () => ({ Page: await load() }), 'Page')]),
);

/** Loaded when it is drawn for the first time, unless it has come before. */
export function publicPage({ load }: PublicRoute): ComponentType | undefined {
  return pages.get(load);
}

/**
 * So that the page is there in the first drawing: React holds back for a while what it had to draw without at first. One that
 * fails to load is asked for again as it is drawn, and then the failure shows.
 */
export async function fetchPublicPage({ load }: PublicRoute): Promise<void> {
  const page = await load().catch(() => undefined);
  if (page) pages.set(load, page);
}
