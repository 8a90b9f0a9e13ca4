import { keptPicture } from '../data/kept-picture.ts';

/** A page whose pictures, like the company's logo, are printed without a connection too. Those that aren't kept stay as they are. */
export async function withKeptPictures(html: string): Promise<string> {
  const addresses = new Set(Array.from(html.matchAll(pictureAddress), ([, address = '']) => address));
  const copies = new Map<string, string | null>();
  for (const address of addresses) copies.set(address, await keptPicture(address.replaceAll('&amp;', '&')));
  return html.replace(pictureAddress, (address) => copies.get(address) ?? address);
}

const pictureAddress = /(?<=<img [^>]*\bsrc=")(https?:[^"]+)(?=")/g;
