/*
 * Lets a company start the verification that its payments wait for, and tells how far it has come.
 * Starting and asking give the same answer, built by one function from the company's single
 * record: blank before the start, then pending or approved as isVerified judges. While pending,
 * each document links to the public route registered here.
 */
import type { FastifyRequest } from 'fastify';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { isVerified, verificacoes } from '../records/verificacoes.ts';

const PORTAL = '/servicos-publicos/gateway';

export const empresaVerificacaoResource: Resource = ({ routes, publicRoutes }) => {
  routes.get('/empresa/verificacao/status', ({ company, request }) => statusOf(company, request));

  routes.post('/empresa/verificacao/iniciar', ({ caller, company, request }) => {
    // Either permission is enough, as the second is demanded only where the first is missing.
    if (!caller.may('empresa:config_geral')) caller.demandPermission('empresa:config_pagamentos');
    // A repeated start keeps the first record and its iniciado_em.
    if (!company.first(verificacoes, {})) company.insert(verificacoes, { iniciado_em: new Date().toISOString() });
    return statusOf(company, request);
  });

  // Stands in for the gateway's site, and for the portal in it that takes documents.
  publicRoutes.get(PORTAL, ({ reply }) => {
    reply.type('text/plain; charset=utf-8');
    return 'Gateway de pagamentos em modo de teste: documentos e saques são aprovados sozinhos, em um minuto.';
  });
};

function statusOf(company: Records, { protocol, host }: FastifyRequest) {
  const iniciado_em = company.first(verificacoes, {})?.iniciado_em;
  if (!iniciado_em) return { aprovacao_interna: '', aprovacao_asaas: '', onboarding_documentos: [] };

  // One verdict settles both approvals and both documents, so they can't disagree.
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
      onboarding_url: approved ? '' : `${protocol}://${host}/api${PORTAL}?documento=${type.toLowerCase()}`,
    })),
  };
}
