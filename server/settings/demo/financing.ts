import type { DemoCompany } from '../../demo/business.ts';
import { formasPagamento, formasPagamentoEmpresa } from '../records/formas-pagamento.ts';

/** Customers can pay with a loan of a finance company. */
export function acceptFinancing({ company }: DemoCompany): void {
  const financing = formasPagamento.find(({ codigo }) => codigo === 'financiamento');
  company.insert(formasPagamentoEmpresa, {
    forma_pagamento_id: String(financing?.id),
    ativo: true,
    taxa_mensal: null,
    taxa_mensal_tipo: 'percentual',
  });
}
