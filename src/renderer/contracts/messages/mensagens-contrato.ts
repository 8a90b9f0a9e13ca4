/*
 * Reads the suggested WhatsApp message for a contract and posts the one the user settled on. Both
 * requests go to the same `/whatsapp` path under the contract.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { contratoPath } from '../contratos.ts';
import type { MensagemWhatsappContrato } from './mensagem-contrato-record.ts';

/**
 * The contract's id is part of the key, so one customer's suggestion is never served for another
 * contract.
 */
export const mensagemWhatsappContratoQuery = (contratoId: string) =>
  queryOptions({
    queryKey: ['contrato-whatsapp', contratoId],
    queryFn: () => obterMensagemWhatsappContrato(contratoId),
    // Other notices may have gone out by the next opening.
    gcTime: 0,
  });

export async function obterMensagemWhatsappContrato(contratoId: string): Promise<MensagemWhatsappContrato> {
  return (await apiClient.get<MensagemWhatsappContrato>(`${contratoPath(contratoId)}/whatsapp`)).data;
}

export async function enviarWhatsappContrato(contratoId: string, body: { mensagem: string }): Promise<void> {
  await apiClient.post(`${contratoPath(contratoId)}/whatsapp`, body);
}
