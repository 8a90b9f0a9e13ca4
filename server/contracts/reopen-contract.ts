import type { Records } from '../frame/records.ts';
import type { Venda } from '../sales/records/vendas.ts';
import { contratos, textosContrato } from './records/contratos.ts';

/** What an undone sale had charged of a contract is open again; the pieces stay where they are. */
export function reopenContract(company: Records, { id, contrato_id }: Venda): void {
  const contrato = contrato_id ? company.find(contratos, contrato_id) : undefined;
  if (contrato?.venda_id === id) company.update(contratos, contrato.id, { venda_id: null, numero_venda: null });
  if (contrato?.caucao_venda_id !== id) return;

  company.update(contratos, contrato.id, { caucao_venda_id: null, caucao_numero_venda: null });
  if (contrato.status === 'aberto') forgetDeposit(company, contrato.id);
}

/** A deposit that is given back before the delivery counts as not taken: delivery bills the whole rental. */
function forgetDeposit(company: Records, contratoId: string): void {
  company.update(contratos, contratoId, { valor_caucao_centavos: 0 });
  const { configuracoes_json } = company.get(textosContrato, contratoId);
  const noMethod = {
    forma_pagamento_caucao: null,
    forma_pagamento_caucao_codigo: null,
    forma_pagamento_caucao_id: null,
  };
  company.update(textosContrato, contratoId, { configuracoes_json: { ...configuracoes_json, ...noMethod } });
}
