import { formFields } from '../../frame/form-fields.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type ModeloContrato, modelosContrato } from '../records/modelos-contrato.ts';

export const modelosContratoResource: Resource = ({ routes }) => {
  routes.get('/contratos/modelos', ({ caller, company }) => {
    caller.demandPermission('contratos:listar');
    return company.list(modelosContrato, { sort: 'nome' });
  });

  routes.withBody<ModelBody>().post('/contratos/modelos', ({ caller, company, body }) => {
    caller.demandPermission('contratos:listar');
    return company.insert(modelosContrato, { ...blank, ...checkedModel(body) });
  });

  routes.withBody<ModelBody>().patch('/contratos/modelos/:id', ({ caller, company, params, body }) => {
    caller.demandPermission('contratos:listar');
    return company.update(modelosContrato, params.id, checkedModel(body));
  });

  /** Contracts keep its name. */
  routes.delete('/contratos/modelos/:id', ({ caller, company, params }) => {
    caller.demandPermission('contratos:listar');
    company.remove(modelosContrato, params.id);
  });
};

type ModelBody = Pick<ModeloContrato, 'nome' | 'tipo' | 'descricao' | 'texto_template' | 'ativo'>;

const blank: ModelBody = { nome: '', tipo: 'locacao', descricao: null, texto_template: '', ativo: true };

function checkedModel(body: ModelBody): ModelBody {
  const nome = String(body.nome ?? '').trim();
  if (!nome) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome do modelo.');
  return { ...formFields(blank, body), nome } as ModelBody;
}
