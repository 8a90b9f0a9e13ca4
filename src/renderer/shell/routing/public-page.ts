import { lazy } from 'react';
import { type PublicRoute, publicRoutes } from './public-routes.ts';

/** Loaded when it is drawn for the first time, unless that has begun already. */
export function publicPage({ load }: PublicRoute) {
  return pages.get(load);
}

const pages = new Map(publicRoutes.map(({ load }) => [load, lazy(async () => ({ default: await load() }))]));
