/*
 * Lists the payment forms with a company's own choices laid over the common catalogue, and
 * switches them on or off. A choice record exists only once a company has changed a form; until
 * then the catalogue's default applies. The routes that switch end in choose, which checks against
 * the same merged list that the interface gets.
 */
import type { Caller } from '../../frame/caller.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type FormaPagamentoEmpresa, formasPagamento, formasPagamentoEmpresa } from '../records/formas-pagamento.ts';
import { isVerified } from '../records/verificacoes.ts';

export const pagamentosResource: Resource = ({ routes }) => {
  routes.get('/pagamentos/formas', ({ company, query }) =>
    paymentFormsOf(company).filter(({ ativo }) => ativo || query.todas === '1'),
  );

  // Registers four routes. The path's suffix changes nothing in the handling: whether a form needs
  // the gateway is read from the form itself.
  for (const kind of ['', '-online']) {
    routes.withBody<ChoiceBody>().post(`/pagamentos/ativar${kind}`, ({ caller, body }) => {
      const { formaPagamentoId, taxa_mensal, taxa_mensal_tipo = 'percentual' } = body;
      // Without a fee in the body the stored one stays, and a type sent alone is ignored. A fee of
      // null isn't undefined, so it overwrites.
      const fee = taxa_mensal === undefined ? {} : { taxa_mensal, taxa_mensal_tipo };
      choose(caller, formaPagamentoId, { ativo: true, ...fee });
    });
    routes
      .withBody<ChoiceBody>()
      .post(`/pagamentos/desativar${kind}`, ({ caller, body }) =>
        choose(caller, body.formaPagamentoId, { ativo: false }),
      );
  }
};

function choose(caller: Caller, formaId: unknown, choice: Partial<FormaPagamentoEmpresa>): void {
  caller.demandPermission('empresa:config_pagamentos');
  const { company } = caller;
  const forma = paymentFormsOf(company).find(({ id }) => id === formaId);
  if (!forma) throw new Refusal(404, 'NAO_ENCONTRADO', 'Forma de pagamento não encontrada.');
  // Only switching on is held back; a form can be switched off whatever the verification says.
  if (choice.ativo && forma.usa_gateway && !forma.gateway_online_pronto) {
    throw new Refusal(409, 'EMPRESA_NAO_VERIFICADA', 'Conclua a verificação da empresa para receber online.');
  }

  // The first choice for a form starts from the values in force, with the change spread over them
  // last. Later ones update that record by the changed fields alone.
  const { id: forma_pagamento_id, ativo, taxa_mensal, taxa_mensal_tipo } = forma;
  const known = company.first(formasPagamentoEmpresa, { where: { forma_pagamento_id } });
  if (known) company.update(formasPagamentoEmpresa, known.id, choice);
  else company.insert(formasPagamentoEmpresa, { forma_pagamento_id, ativo, taxa_mensal, taxa_mensal_tipo, ...choice });
}

export function paymentFormsOf(company: Records) {
  const choices = company.list(formasPagamentoEmpresa);
  const verified = isVerified(company);
  return formasPagamento.map(({ ativo_de_inicio, ...forma }) => {
    const choice = choices.find(({ forma_pagamento_id }) => forma_pagamento_id === forma.id);
    // A stored false has to win over a default of true, which || would not allow.
    const ativo = choice?.ativo ?? ativo_de_inicio;
    return {
      ...forma,
      ativo,
      ativo_online: forma.usa_gateway && ativo,
      online_disponivel: forma.usa_gateway,
      gateway_online_pronto: forma.usa_gateway && verified,
      taxa_mensal: choice?.taxa_mensal ?? null,
      taxa_mensal_tipo: choice?.taxa_mensal_tipo ?? 'percentual',
    };
  });
}

interface ChoiceBody extends Partial<Pick<FormaPagamentoEmpresa, 'taxa_mensal' | 'taxa_mensal_tipo'>> {
  formaPagamentoId: string;
}
