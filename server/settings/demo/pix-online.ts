/*
 * Seeds a business as verified and switches on the pix_online payment form without a fee.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { formasPagamento, formasPagamentoEmpresa } from '../records/formas-pagamento.ts';
import { verificacoes } from '../records/verificacoes.ts';

const DAY = 24 * 60 * 60 * 1000;

/** The payment gateway has verified the business, which takes PIX Online. */
export function acceptPixOnline({ company }: Pick<DemoCompany, 'company'>): void {
  // Ninety days is far beyond the minute that isVerified waits for, so the verification counts as
  // finished at once.
  company.insert(verificacoes, { iniciado_em: new Date(Date.now() - 90 * DAY).toISOString() });

  const pixOnline = formasPagamento.find(({ codigo }) => codigo === 'pix_online');
  company.insert(formasPagamentoEmpresa, {
    forma_pagamento_id: String(pixOnline?.id),
    ativo: true,
    taxa_mensal: null,
    taxa_mensal_tipo: 'percentual',
  });
}
