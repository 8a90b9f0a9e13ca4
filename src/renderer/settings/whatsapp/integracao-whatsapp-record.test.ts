/*
 * Checks which of the two status fields counts, how it is worded and whether it means connected.
 */
import { expect, test } from 'vitest';
import { isWhatsappConnected, whatsappStatus } from './integracao-whatsapp-record.ts';

// An empty `status` gives way to `status_conexao`, but a filled one wins over it. Case matters:
// 'conectado' is not connected.
test.each([
  [{ status: 'CONNECTED' }, 'CONECTADO', true],
  [{ status: '', status_conexao: 'ATIVO' }, 'ATIVO', true],
  [{ status: 'DISCONNECTED', status_conexao: 'ATIVO' }, 'DESCONECTADO', false],
  [{ status: 'conectado' }, 'conectado', false],
  [null, 'DESCONECTADO', false],
])('the connection %j reads %s', (conexao, status, isConnected) => {
  expect([whatsappStatus({ conexao }), isWhatsappConnected({ conexao })]).toEqual([status, isConnected]);
});
