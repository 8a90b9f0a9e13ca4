import { type CaixaScope, movimentosDoCaixa } from '../../src/renderer/data/caixa/caixa-scope.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { ownCompany } from '../settings/own-company.ts';
import { movimentosCaixa } from './records/movimentos-caixa.ts';

/** The company's register or, where each member of the staff has one, the caller's; with its movements, oldest first. */
export function cashRegisterOf(call: LoggedInCall) {
  const { caller, company } = call;
  const scope: CaixaScope = {
    companyId: String(company.companyId),
    modo: ownCompany(call).modo_caixa,
    usuarioId: caller.ownerId,
    colaboradorId: caller.account.colaborador_id ?? null,
  };
  return { scope, movimentos: movimentosDoCaixa(company.list(movimentosCaixa), scope) };
}

export type CashRegister = ReturnType<typeof cashRegisterOf>;
