import { apiClient } from '../../../data/api-client.ts';
import { pathSegment } from '../../../data/path-segment.ts';
import type { CobrancaPixCriada, CobrancaPixOnline, CobrancaPixVerificada } from './cobranca-pix-record.ts';

export async function criarCobrancaPixOnline(cobranca: CobrancaPixOnline): Promise<CobrancaPixCriada> {
  return (await apiClient.post<CobrancaPixCriada>(CHARGES, cobranca)).data;
}

export async function verificarCobrancaPixOnline(id: string): Promise<CobrancaPixVerificada> {
  return (await apiClient.post<CobrancaPixVerificada>(`${CHARGES}/${pathSegment(id)}/verificar`)).data;
}

export async function confirmarPixSandbox(id: string): Promise<void> {
  await apiClient.post(`${CHARGES}/${pathSegment(id)}/confirmar-sandbox`);
}

const CHARGES = '/pagamentos/checkout-online/pix';
