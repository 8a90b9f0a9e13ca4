import { build } from 'vite';
import { bundleHost } from './host-bundle.ts';

/** What is shipped: the interface and the host. */
export async function buildProgram(): Promise<void> {
  await Promise.all([build({ logLevel: 'warn' }), bundleHost()]);
}
