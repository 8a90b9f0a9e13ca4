import { formFields } from '../../frame/form-fields.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandName } from '../../products/demand-name.ts';
import { bensPatrimoniais, blankBem, type DadosBem } from '../records/bens-patrimoniais.ts';
import { stockValuation } from '../stock-valuation.ts';

export const patrimonioResource: Resource = ({ routes }) => {
  routes.get('/patrimonio', ({ caller, company }) => {
    caller.demandOwner();
    return stockValuation(company);
  });

  routes.get('/patrimonio/bens', ({ caller, company }) => {
    caller.demandOwner();
    return company.list(bensPatrimoniais, { sort: '-criado_em' });
  });

  routes.withBody<DadosBem>().post('/patrimonio/bens', ({ caller, company, body }) => {
    caller.demandOwner();
    return company.insert(bensPatrimoniais, assetOf(body));
  });

  routes.withBody<DadosBem>().put('/patrimonio/bens/:id', ({ caller, company, params, body }) => {
    caller.demandOwner();
    return company.update(bensPatrimoniais, params.id, assetOf(body));
  });

  routes.delete('/patrimonio/bens/:id', ({ caller, company, params }) => {
    caller.demandOwner();
    company.remove(bensPatrimoniais, params.id);
  });
};

function assetOf(body: DadosBem): DadosBem {
  demandName(body.nome, 'do bem');
  return { ...blankBem, ...formFields(blankBem, body) };
}
