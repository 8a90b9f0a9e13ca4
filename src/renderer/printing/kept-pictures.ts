import { keptPicture } from '../data/kept-picture.ts';

/** A page whose pictures, like the company's logo, are printed without a connection too. Those that aren't kept stay as they are. */
export async function withKeptPictures(html: string): Promise<string> {
  const addresses = new Set(Array.from(html.matchAll(picture), ([, , address = '']) => address));
  const copies = new Map<string, string | null>();
  for (const address of addresses) copies.set(address, await keptPicture(address.replaceAll('&amp;', '&')));
  return html.replace(picture, (_, before, address) => before + (copies.get(address) ?? address));
}

/** What stands before a picture's address, and the address. */
const picture = /(<img [^>]*\bsrc=")(https?:[^"]+)(?=")/g;
