import { fileURLToPath } from 'node:url';

/** A self-signed PKCS#12 file that certifies nobody. */
export const testCertificate = {
  path: fileURLToPath(new URL('./test-certificate.pfx', import.meta.url)),
  password: 'senha-de-teste',
  expiry: '2076-04-07T19:52:41.000Z',
};
