import { Socket } from 'node:net';
import { createSecureContext, type PeerCertificate, type SecureContext, TLSSocket } from 'node:tls';
import { Refusal } from '../../frame/refusal.ts';

/** Opens a PKCS#12 file and answers, in ISO, until when its certificate is valid. */
export function certificateExpiry(file: Buffer, password: string): string {
  // Node shows the certificate of a context only through a socket, which needn't be connected.
  const socket = new TLSSocket(new Socket(), { secureContext: open(file, password) });
  const { valid_to } = socket.getCertificate() as PeerCertificate;
  socket.destroy();
  return new Date(valid_to).toISOString();
}

function open(pfx: Buffer, passphrase: string): SecureContext {
  try {
    return createSecureContext({ pfx, passphrase });
  } catch (error) {
    throw new Refusal(400, 'CERTIFICADO_INVALIDO', reasonOf((error as Error).message));
  }
}

function reasonOf(message: string): string {
  if (/mac verify/i.test(message)) return 'Senha do certificado incorreta.';
  if (/unsupported/i.test(message)) return 'O arquivo usa uma criptografia antiga. Exporte o certificado com AES-256.';
  return 'O arquivo não é um certificado A1 válido.';
}
