import type { ComponentType } from 'react';
import { readKeptText } from '../../data/browser-memory.ts';
import { matchesPattern } from './route-path.ts';

/** A page for the business's customers, with or without a login. */
export interface PublicRoute {
  path: string;
  load: () => Promise<ComponentType>;
  /** Guests' pages that stay free of the services around a logged-in user. */
  isForGuestsOnly: boolean;
}

const catalogue = async () => (await import('../../stock/catalog/public/public-catalog-page.tsx')).PublicCatalogPage;
const table = async () => (await import('../../comandas/guest/table-ordering-page.tsx')).TableOrderingPage;
const storefront = async () =>
  (await import('../../delivery/storefront/page/storefront-page.tsx')).DeliveryStorefrontPage;
const tracking = async () => (await import('../../delivery/tracking/tracking-page.tsx')).DeliveryOrderTrackingPage;
const booking = async () =>
  (await import('../../scheduling/public/landing/public-booking-landing-page.tsx')).PublicBookingLandingPage;
const bookingService = async () =>
  (await import('../../scheduling/public/service/public-booking-service-page.tsx')).PublicBookingServicePage;
const myAppointments = async () =>
  (await import('../../scheduling/public/my-appointments/public-my-appointments-page.tsx')).PublicMyAppointmentsPage;

/** Read before anything else is loaded, so nothing here may need React. */
export const publicRoutes: readonly PublicRoute[] = [
  { path: '/catalogo/:slug', load: catalogue, isForGuestsOnly: false },
  { path: '/mesa/:mesaId', load: table, isForGuestsOnly: false },
  { path: '/agendar/:empresaSlug/meus-agendamentos', load: myAppointments, isForGuestsOnly: true },
  { path: '/agendar/:empresaSlug/servico/:servicoId', load: bookingService, isForGuestsOnly: true },
  { path: '/agendar/:empresaSlug', load: booking, isForGuestsOnly: true },
  { path: '/delivery/rastreamento/:trackingCode', load: tracking, isForGuestsOnly: true },
  { path: '/delivery/rastreamento/:pedidoId/:empresaSlug', load: tracking, isForGuestsOnly: true },
  { path: '/delivery/:empresaSlug', load: storefront, isForGuestsOnly: true },
];

/** Whether the page is opened without the system behind the login. A member of staff who looks at it keeps that around them. */
export function isGuestPage({ isForGuestsOnly }: PublicRoute): boolean {
  return isForGuestsOnly || !readKeptText('localStorage', 'token');
}

export function findPublicRoute(path: string): PublicRoute | undefined {
  return publicRoutes.find((route) => matchesPattern(publicPath(path), route.path));
}

/** Links and QR codes made for a server that serves the interface elsewhere name its folder once more. */
export function publicPath(path: string): string {
  return path.replace(/^\/sistema(?=\/)/i, '');
}
