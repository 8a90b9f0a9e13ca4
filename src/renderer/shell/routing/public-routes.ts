import type { ComponentType } from 'react';
import { lazyComponent } from '../lazy-component.ts';
import { matchesPattern } from './route-path.ts';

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
const DeliveryStorefrontPage = lazyComponent(
  () => import('../../delivery/storefront/page/storefront-page.tsx'),
  'DeliveryStorefrontPage',
);
const DeliveryOrderTrackingPage = lazyComponent(
  () => import('../../delivery/tracking/tracking-page.tsx'),
  'DeliveryOrderTrackingPage',
);
const PublicBookingLandingPage = lazyComponent(
  () => import('../../scheduling/public/landing/public-booking-landing-page.tsx'),
  'PublicBookingLandingPage',
);
const PublicBookingServicePage = lazyComponent(
  () => import('../../scheduling/public/service/public-booking-service-page.tsx'),
  'PublicBookingServicePage',
);
const PublicMyAppointmentsPage = lazyComponent(
  () => import('../../scheduling/public/my-appointments/public-my-appointments-page.tsx'),
  'PublicMyAppointmentsPage',
);

export const publicRoutes: readonly PublicRoute[] = [
  { path: '/catalogo/:slug', page: PublicCatalogPage, isForGuestsOnly: false },
  { path: '/mesa/:mesaId', page: TableOrderingPage, isForGuestsOnly: false },
  { path: '/agendar/:empresaSlug/meus-agendamentos', page: PublicMyAppointmentsPage, isForGuestsOnly: true },
  { path: '/agendar/:empresaSlug/servico/:servicoId', page: PublicBookingServicePage, isForGuestsOnly: true },
  { path: '/agendar/:empresaSlug', page: PublicBookingLandingPage, isForGuestsOnly: true },
  { path: '/delivery/rastreamento/:trackingCode', page: DeliveryOrderTrackingPage, isForGuestsOnly: true },
  { path: '/delivery/rastreamento/:pedidoId/:empresaSlug', page: DeliveryOrderTrackingPage, isForGuestsOnly: true },
  { path: '/delivery/:empresaSlug', page: DeliveryStorefrontPage, isForGuestsOnly: true },
];

export function findPublicRoute(path: string): PublicRoute | undefined {
  return publicRoutes.find((route) => matchesPattern(publicPath(path), route.path));
}

/** Links and QR codes made for a server that serves the interface elsewhere name its folder once more. */
export function publicPath(path: string): string {
  return path.replace(/^\/sistema(?=\/)/i, '');
}
