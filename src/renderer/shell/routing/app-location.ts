import { useHashLocation } from './hash-location.ts';
import { isFromFile, servedFolder } from './opened-path.ts';

/** For the router. */
export const appLocation = isFromFile ? { hook: useHashLocation } : { base: servedFolder() };
