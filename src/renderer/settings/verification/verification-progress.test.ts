/*
 * Checks how raw verification records become progress: first the order in which the states win
 * over one another, then the documents, the first open step and the cleaning of texts.
 */
import { expect, test } from 'vitest';
import type { VerificacaoEmpresa } from '../../data/company/verificacao-record.ts';
import { type VerificationState, verificationProgress } from './verification-progress.ts';

const started = { iniciado_em: '2026-03-02T12:00:00Z' };
/**
 * Padding, a double space, a line break and two spellings of the name, to exercise the whole
 * clean-up.
 */
const complaint = { payload_status: { asaas: { erro: { mensagem: ' O ASAAS  não\nrespondeu (Asaas) ' } } } };
const selfie = { type: 'IDENTIFICATION_SELFIE', status: 'PENDING' };

// A rejection beats a complaint, and approval on both sides beats it even without a start date.
// The gateway's approval alone stays 'in progress'.
test.for<[VerificacaoEmpresa, VerificationState]>([
  [{}, 'not started'],
  [started, 'links pending'],
  [{ ...started, aprovacao_asaas: 'aprovado', onboarding_documentos: [selfie] }, 'in progress'],
  [{ ...started, ...complaint }, 'sync failure'],
  [{ ...started, ...complaint, aprovacao_asaas: 'Rejeitado' }, 'rejected'],
  [{ ...complaint, aprovacao_interna: 'APROVADO', aprovacao_asaas: ' aprovado' }, 'approved'],
])('%j is %s', ([verificacao, state]) => {
  expect(verificationProgress(verificacao).state).toBe(state);
});

test("documents are steps, and no text carries the gateway's name", () => {
  const progress = verificationProgress({
    ...complaint,
    onboarding_documentos: [
      { type: 'identification', status: 'approved' },
      { type: 'CUSTOM', status: 'REJECTED', onboardingUrl: ' https://portal.example/2 ' },
      { type: 'CUSTOM', status: '', description: 'Contrato pedido pelo Asaas' },
    ],
  });
  // Position 1 is the rejected document, the first not approved. Fields left out here, such as
  // `stage`, are not checked.
  expect(progress).toMatchObject({
    errorText: 'O gateway não respondeu (gateway)',
    firstOpenStep: 1,
    documents: [
      { label: 'Documento de identificacao', status: 'approved', link: '' },
      { label: 'Documento adicional', status: 'rejected', link: 'https://portal.example/2' },
      { label: 'Contrato pedido pelo gateway', status: 'pending' },
    ],
  });
});
