/*
 * Reduces the company's verification record to what the steps display. Verdict, stage and error
 * are read independently, and the verdict falls back on the other two when neither approval nor
 * rejection settles it. Texts meant for users pass through `withoutGatewayName` on the way, so
 * components can show them as they are.
 */
import type { DocumentoVerificacao, VerificacaoEmpresa } from '../../data/company/verificacao-record.ts';
import { withoutGatewayName } from './gateway-texts.ts';

export type VerificationState = 'approved' | 'rejected' | 'sync failure' | VerificationStage;

type VerificationStage = 'not started' | 'links pending' | 'in progress';

export interface VerificationProgress {
  state: VerificationState;
  /** How far it has come, whatever the verdict. */
  stage: VerificationStage;
  /** What the gateway last complained about; empty for nothing. */
  errorText: string;
  /** One step each. The analysis follows them as the last step. */
  documents: VerificationDocument[];
  /** The position of the first step that is left to do. */
  firstOpenStep: number;
}

export interface VerificationDocument {
  label: string;
  description: string;
  status: 'approved' | 'rejected' | 'pending';
  /** Empty until the gateway has made it. */
  link: string;
}

export function verificationProgress(verificacao: VerificacaoEmpresa): VerificationProgress {
  const documents = (verificacao.onboarding_documentos ?? []).map(documentOf);
  // [approved, rejected, pending] gives 1. With none left unapproved the result is -1, which
  // becomes the length of the list: the position of the analysis.
  const unapproved = documents.findIndex(({ status }) => status !== 'approved');
  return {
    state: stateOf(verificacao),
    stage: stageOf(verificacao),
    errorText: gatewayErrorText(verificacao),
    documents,
    firstOpenStep: unapproved < 0 ? documents.length : unapproved,
  };
}

/**
 * A missing or unknown status counts as pending. The link may arrive under either spelling, and an
 * empty one gives way to the other.
 */
function documentOf(document: DocumentoVerificacao): VerificationDocument {
  const { type, status, description, onboarding_url, onboardingUrl } = document;
  const verdict = status?.toUpperCase();
  return {
    label: withoutGatewayName(verificationDocumentLabel(document)),
    description: type.toUpperCase() === 'CUSTOM' ? withoutGatewayName(description) : '',
    status: verdict === 'APPROVED' ? 'approved' : verdict === 'REJECTED' ? 'rejected' : 'pending',
    link: (onboarding_url || onboardingUrl || '').trim(),
  };
}

/**
 * A title wins over the type. An unknown type is shown as it came, so a new kind of document still
 * gets a label.
 */
function verificationDocumentLabel({ type, title, description }: DocumentoVerificacao): string {
  if (title) return title;
  switch (type.toUpperCase()) {
    case 'IDENTIFICATION':
      return 'Documento de identificacao';
    case 'IDENTIFICATION_SELFIE':
      return 'Selfie do responsavel';
    case 'CUSTOM':
      return description || 'Documento adicional';
    default:
      return type;
  }
}

/**
 * Approval needs both sides and outranks a leftover error; a rejection by the gateway alone is
 * enough. An error counts only after these.
 */
function stateOf(verificacao: VerificacaoEmpresa): VerificationState {
  const gateway = normalizeVerificationStatus(verificacao.aprovacao_asaas);
  const internal = normalizeVerificationStatus(verificacao.aprovacao_interna);
  if (gateway === 'aprovado' && internal === 'aprovado') return 'approved';
  if (gateway === 'reprovado') return 'rejected';
  return gatewayErrorText(verificacao) ? 'sync failure' : stageOf(verificacao);
}

function stageOf({ iniciado_em, onboarding_documentos }: VerificacaoEmpresa): VerificationStage {
  if (!iniciado_em) return 'not started';
  return onboarding_documentos?.length ? 'in progress' : 'links pending';
}

/**
 * Ignores case and outer blanks, and takes two words for a rejection: " Rejeitado" gives
 * 'reprovado'. Unknown words become 'pendente', which `stateOf` treats as no verdict.
 */
function normalizeVerificationStatus(approval: string | null | undefined) {
  const text = (approval ?? '').trim().toLowerCase();
  if (!text) return 'nao_iniciado';
  if (text === 'aprovado') return 'aprovado';
  return text === 'reprovado' || text === 'rejeitado' ? 'reprovado' : 'pendente';
}

/**
 * The nested message comes first, and an empty one falls through to the outer. No message gives
 * ''.
 */
function gatewayErrorText({ payload_status }: VerificacaoEmpresa): string {
  return withoutGatewayName(payload_status?.asaas?.erro?.mensagem || payload_status?.erro?.mensagem);
}
