import { normalizeSearchText } from '../../../data/search-text.ts';
import { publicSiteBaseUrl } from '../../../data/server-address.ts';

/** What stands between the site and the store's slug. */
export const STOREFRONT_PATH = '/sistema/delivery/';

/** "Cantina São João!" gives cantina-sao-joao. */
export function normalizeDeliverySlug(text: string | null | undefined): string {
  return typedDeliverySlug(text).replace(/-$/, '');
}

/** While it is typed, a slug may end in the hyphen of its next word. */
export function typedDeliverySlug(text: string | null | undefined): string {
  return normalizeSearchText(text)
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-/, '');
}

export function publicDeliveryLink(slug: string | null | undefined): string {
  const normalized = normalizeDeliverySlug(slug);
  return normalized ? publicSiteBaseUrl() + STOREFRONT_PATH + normalized : 'Carregando...';
}
