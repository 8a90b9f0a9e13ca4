import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { FormaPagamento } from '../../company/formas-pagamento-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { idText, isOff, isSet, sameId } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';

/** The payment forms that the owner has switched on, or all with `todas`, in their order. */
export const listarFormasPagamentoOffline: OfflineHandler<OfflineParams, FormaPagamento[]> = async (
  bridge,
  companyId,
  { todas },
) => {
  const [forms, choices] = await Promise.all([
    bridge.readOfflineTables({ table: 'sistema_forma_pagamento' }),
    readPaymentFormChoices(bridge, companyId),
  ]);
  const choiceByForm = new Map(choices.map((choice) => [idText(choice.forma_pagamento_id), choice]));
  return forms
    .filter(({ ativo }) => !isOff(ativo))
    .map((form) => formaPagamento(form, choiceByForm.get(idText(form.id))))
    .filter(({ ativo }) => ativo || isSet(todas))
    .toSorted((a, b) => finiteNumber(a.ordens) - finiteNumber(b.ordens));
};

/** The owner's switch and fee of each payment form. */
export async function readPaymentFormChoices(bridge: TolvarinBridge, companyId: string): Promise<OfflineRow[]> {
  const choices = await bridge.readOfflineTables({ table: 'sistema_forma_pagamento_usuario', companyId });
  const { usuarioId } = getSessionIdentity();
  return choices.filter(({ usuario_id }) => !usuarioId || sameId(usuario_id, usuarioId));
}

function formaPagamento(form: OfflineRow, choice: OfflineRow | undefined): FormaPagamento {
  const { id, codigo, nome, descricao, icon_classe, ordens } = form as unknown as FormaPagamento;
  return {
    id,
    codigo,
    nome,
    descricao,
    icon_classe,
    ordens,
    usa_gateway: isSet(form.usa_gateway),
    ativo: isSet(choice?.ativo),
    ativo_online: isSet(choice?.ativo_online),
    online_disponivel: isSet(form.online_disponivel ?? form.usa_gateway),
    gateway_online_pronto: false,
    taxa_mensal: choice?.taxa_mensal == null ? null : finiteNumber(choice.taxa_mensal),
    taxa_mensal_tipo: choice?.taxa_mensal_tipo === 'fixo' ? 'fixo' : 'percentual',
  };
}
