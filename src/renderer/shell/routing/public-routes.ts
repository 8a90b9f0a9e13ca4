import type { ComponentType } from 'react';
import { lazyComponent } from '../lazy-component.ts';
import { matchesPattern } from './route-path.ts';
import { UpcomingPage } from './upcoming-page.tsx';

/** A page for the business's customers, with or without a login. */
export interface PublicRoute {
  path: string;
  page: ComponentType;
  /** Guests' pages that stay free of the services around a logged-in user. */
  isForGuestsOnly: boolean;
}

const PublicCatalogPage = lazyComponent(
  () => import('../../stock/catalog/public/public-catalog-page.tsx'),
  'PublicCatalogPage',
);
const TableOrderingPage = lazyComponent(
  () => import('../../comandas/guest/table-ordering-page.tsx'),
  'TableOrderingPage',
);

export const publicRoutes: readonly PublicRoute[] = [
  { path: '/catalogo/:slug', page: PublicCatalogPage, isForGuestsOnly: false },
  { path: '/mesa/:mesaId', page: TableOrderingPage, isForGuestsOnly: false },
  { path: '/agendar/:empresaSlug/meus-agendamentos', page: UpcomingPage, isForGuestsOnly: true },
  { path: '/agendar/:empresaSlug/servico/:servicoId', page: UpcomingPage, isForGuestsOnly: true },
  { path: '/agendar/:empresaSlug', page: UpcomingPage, isForGuestsOnly: true },
  { path: '/delivery/rastreamento/:trackingCode', page: UpcomingPage, isForGuestsOnly: true },
  { path: '/delivery/rastreamento/:pedidoId/:empresaSlug', page: UpcomingPage, isForGuestsOnly: true },
  { path: '/delivery/:empresaSlug', page: UpcomingPage, isForGuestsOnly: true },
];

export function findPublicRoute(path: string): PublicRoute | undefined {
  return publicRoutes.find((route) => matchesPattern(publicPath(path), route.path));
}

/** Links and QR codes made for a server that serves the interface elsewhere name its folder once more. */
export function publicPath(path: string): string {
  return path.replace(/^\/sistema(?=\/)/i, '');
}
