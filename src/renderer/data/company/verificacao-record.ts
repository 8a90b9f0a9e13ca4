/** How far the payment gateway is with checking the company. */
export interface VerificacaoEmpresa {
  /** Absent before the verification has begun. */
  iniciado_em?: string | null;
  aprovacao_interna?: string | null;
  aprovacao_asaas?: string | null;
  onboarding_documentos?: DocumentoVerificacao[] | null;
  /** What the gateway last complained about. */
  payload_status?: {
    asaas?: { erro?: { mensagem?: string } | null } | null;
    erro?: { mensagem?: string } | null;
  } | null;
}

export interface DocumentoVerificacao {
  id?: string | null;
  /** IDENTIFICATION, IDENTIFICATION_SELFIE, CUSTOM or another one of the gateway's. */
  type: string;
  /** APPROVED or REJECTED; anything else is pending. */
  status: string;
  title?: string | null;
  description?: string | null;
  /** Where the document is sent. */
  onboarding_url?: string | null;
  onboardingUrl?: string | null;
}

/** Tolvarin and the gateway have both approved it: it may take payments online. */
export function isCompanyVerified(verificacao: VerificacaoEmpresa | undefined): boolean {
  return verificacao?.aprovacao_interna === 'aprovado' && verificacao.aprovacao_asaas === 'aprovado';
}
