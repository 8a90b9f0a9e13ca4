import { nfsePortalAddress, saoPauloNfceLookupAddress } from '../../../../settings.ts';
import { authorizedXmlText, type NotaFiscalVenda } from '../../nota-fiscal-record.ts';

/** Where anyone can look an NFC-e up: the page that the note names, often without a scheme, else São Paulo's. */
export function nfceLookupAddress(nota: Pick<NotaFiscalVenda, 'xml_autorizado'>, key: string): string {
  const named = webAddress(authorizedXmlText(nota, 'urlChave')?.trim());
  return named ?? new URL(`/NFCeConsultaPublica/index.html#?pesqNFCe=${key}`, saoPauloNfceLookupAddress).href;
}

export const nfseLookupAddress = `${nfsePortalAddress}/consultapublica`;

function webAddress(written: string | undefined): string | undefined {
  if (!written) return undefined;
  const hasScheme = /^[a-z][a-z\d+.-]*:(?!\d+(\/|$))/i.test(written);
  const address = hasScheme ? written : `https://${written}`;
  return /^https?:\/\//i.test(address) && URL.canParse(address) ? address : undefined;
}
