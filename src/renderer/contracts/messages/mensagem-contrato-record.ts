/** What a WhatsApp message about a contract begins with. */
export interface MensagemWhatsappContrato {
  cliente_nome?: string;
  /** As registered. */
  telefone?: string;
  /** Its digits; absent when it can't be a WhatsApp number. */
  telefone_whatsapp?: string;
  whatsapp_conectado: boolean;
  mensagem_sugerida?: string;
  ultimo_aviso?: AvisoContrato;
}

export interface AvisoContrato {
  /** A key of `CONTRACT_NOTIFICATION_KINDS`. */
  tipo: string;
  /** "enviado", "falhou", or another one while it waits. */
  status: string;
  atualizado_em?: string | null;
  agendado_em?: string | null;
}

export const CONTRACT_NOTIFICATION_KINDS: Record<string, string> = {
  contrato_vencimento: 'lembrete de vencimento',
  contrato_vencido: 'aviso de contrato vencido',
  contrato_manual: 'mensagem enviada por aqui',
};

/** What the server puts in a notice's text for each contract. */
export const CONTRACT_MESSAGE_TOKENS: readonly { token: string; label: string; hint?: string }[] = [
  { token: 'nome', label: 'Nome do cliente' },
  { token: 'numero', label: 'Número do contrato' },
  { token: 'loja', label: 'Nome da loja' },
  { token: 'data', label: 'Data de vencimento' },
  { token: 'dias', label: 'Dias vencido', hint: 'só preenche no aviso de contrato já vencido' },
];
