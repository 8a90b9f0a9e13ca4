import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { isVerified, verificacoes } from '../records/verificacoes.ts';

export const empresaVerificacaoResource: Resource = ({ routes }) => {
  routes.get('/empresa/verificacao/status', ({ company }) => statusOf(company));

  routes.post('/empresa/verificacao/iniciar', ({ caller, company }) => {
    caller.demandPermission('empresa:config_pagamentos');
    if (!company.first(verificacoes, {})) company.insert(verificacoes, { iniciado_em: new Date().toISOString() });
    return statusOf(company);
  });
};

function statusOf(company: Records) {
  const iniciado_em = company.first(verificacoes, {})?.iniciado_em;
  if (!iniciado_em) return { aprovacao_interna: '', aprovacao_asaas: '', onboarding_documentos: [] };

  const approved = isVerified(company);
  const aprovacao = approved ? 'aprovado' : 'pendente';
  return {
    iniciado_em,
    aprovacao_interna: aprovacao,
    aprovacao_asaas: aprovacao,
    onboarding_documentos: ['IDENTIFICATION', 'IDENTIFICATION_SELFIE'].map((type) => ({
      id: type.toLowerCase(),
      type,
      status: approved ? 'APPROVED' : 'PENDING',
    })),
  };
}
