/**
 * What a build sets. The bundlers write the values of the environment variables `TOLVARIN_BUILD_…` in here; a build without
 * them is a development one, and all its addresses follow the stand-in server.
 */
interface BuildSettings {
  SERVER: string;
  PUBLIC_SITE: string;
  DOWNLOADS: string;
  OBJECT_STORAGE: string;
  CEP_SERVICE: string;
  GEOCODER: string;
  MAPS_SEARCH: string;
  MAPS_EMBED: string;
  MAPS_EMBED_KEY: string;
  IFOOD_WIDGET: string;
  IFOOD_DOMAIN: string;
  CNPJ_SERVICE: string;
  BANK_SERVICE: string;
  GATEWAY_SITE: string;
  WEBSITE: string;
  SAO_PAULO_NFCE_LOOKUP: string;
  NFSE_PORTAL: string;
  WINDOWS_APP_ID: string;
  COLABORADOR_CASH_MODE_COMPANY_ID: string;
  SUPPORT_PHONE: string;
}

declare global {
  /** Replaced by the bundlers. */
  var tolvarinBuild: Partial<BuildSettings> | undefined;
  /** The server's origin, which the host gives to a page that was loaded from a file. */
  var tolvarinServer: string | undefined;
}

const build: Partial<BuildSettings> = globalThis.tolvarinBuild ?? {};

/** Origin of Tolvarin's server: scheme and host, no trailing slash. */
export const serverOrigin: string = ownServer() ?? build.SERVER ?? 'http://localhost:3000';

/** Where customers open the public pages whose links the desktop edition hands out. */
export const publicSiteAddress: string = build.PUBLIC_SITE ?? serverOrigin;

/** Folder of the update feed and the installers, with its trailing slash. */
export const downloadsAddress: string = build.DOWNLOADS ?? `${serverOrigin}/downloads/`;

/** Object storage that stands in for the downloads folder when the server fails. */
export const objectStorageAddress: string = build.OBJECT_STORAGE ?? `${serverOrigin}/storage/`;

/** Public service that knows the address of a postal code, without a trailing slash. */
export const cepServiceAddress: string = build.CEP_SERVICE ?? `${serverOrigin}/api/servicos-publicos`;

/** Public service that knows the address of a position, without a trailing slash. */
export const geocoderAddress: string = build.GEOCODER ?? `${serverOrigin}/api/servicos-publicos`;

/** Where a map opens on what is searched for; the query string is still missing. */
export const mapsSearchAddress: string = build.MAPS_SEARCH ?? 'https://www.google.com/maps/search/';

/** Public service that draws a map inside a page, without a trailing slash, and the key that it asks for. */
export const mapsEmbedAddress: string = build.MAPS_EMBED ?? `${serverOrigin}/api/servicos-publicos`;
export const mapsEmbedKey: string = build.MAPS_EMBED_KEY ?? '';

/** The script of iFood's merchant widget, which the delivery panel loads. */
export const ifoodWidgetAddress: string =
  build.IFOOD_WIDGET ?? `${serverOrigin}/api/servicos-publicos/ifood/widget/widget.js`;

/** Part of the address of every frame that the widget opens. */
export const ifoodDomain: string = build.IFOOD_DOMAIN ?? 'ifood.com.br';

/** Public service that knows the companies by their CNPJ, without a trailing slash. */
export const cnpjServiceAddress: string = build.CNPJ_SERVICE ?? `${serverOrigin}/api/servicos-publicos`;

/** Public service that lists the country's banks, without a trailing slash. */
export const bankServiceAddress: string = build.BANK_SERVICE ?? `${serverOrigin}/api/servicos-publicos`;

/** The payment gateway's public site, to which its seal leads. */
export const gatewaySiteAddress: string = build.GATEWAY_SITE ?? `${serverOrigin}/api/servicos-publicos/gateway`;

/** Tolvarin's own site, as receipts name it. */
export const websiteAddress: string = build.WEBSITE ?? 'www.tolvarin.com.br';

/** Where consumers look up an NFC-e of São Paulo, as receipts name it. */
export const saoPauloNfceLookupAddress: string =
  build.SAO_PAULO_NFCE_LOOKUP ?? 'https://www.nfce.fazenda.sp.gov.br/consulta';

/** Origin of the national portal where anyone can look up an NFS-e. */
export const nfsePortalAddress: string = build.NFSE_PORTAL ?? 'https://www.nfse.gov.br';

export const windowsAppId: string = build.WINDOWS_APP_ID ?? 'br.com.tolvarin.desktop';

/** The one company whose staff have cash registers of their own even where its record doesn't say so. */
export const colaboradorCashModeCompanyId: string = build.COLABORADOR_CASH_MODE_COMPANY_ID ?? '';

/** Where users get help over WhatsApp, as the login page shows it. */
export const supportPhone: string = build.SUPPORT_PHONE ?? '(16) 3300-0000';

/** A served page talks to the server that it came from. */
function ownServer(): string | undefined {
  const page = globalThis.location;
  if (page?.protocol.startsWith('http')) return page.origin;
  return globalThis.tolvarinServer ?? (typeof process === 'undefined' ? undefined : process.env.TOLVARIN_SERVER);
}
