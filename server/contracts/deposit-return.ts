import type { Records } from '../frame/records.ts';
import type { Venda } from '../sales/records/vendas.ts';
import { contratos, textosContrato } from './records/contratos.ts';

/** A deposit whose sale is undone counts as not taken: delivery bills the whole rental. */
export function returnDeposit(company: Records, { id, contrato_id }: Venda): void {
  const contrato = contrato_id ? company.find(contratos, contrato_id) : undefined;
  if (contrato?.caucao_venda_id !== id || contrato.status !== 'aberto') return;
  company.update(contratos, contrato.id, {
    valor_caucao_centavos: 0,
    caucao_venda_id: null,
    caucao_numero_venda: null,
  });
  const { configuracoes_json } = company.get(textosContrato, contrato.id);
  const noMethod = {
    forma_pagamento_caucao: null,
    forma_pagamento_caucao_codigo: null,
    forma_pagamento_caucao_id: null,
  };
  company.update(textosContrato, contrato.id, { configuracoes_json: { ...configuracoes_json, ...noMethod } });
}
