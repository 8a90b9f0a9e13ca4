/*
 * Serves the contract templates of a company, which are listed by name. Creating and editing share
 * `checkedModel`, so the same rules for the name hold in both. Only creation starts from the
 * values in `blank`.
 */
import { formFields } from '../../frame/form-fields.ts';
import { demandLatestState } from '../../frame/latest-state.ts';
import { once } from '../../frame/offline-changes.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type ModeloContrato, modelosContrato } from '../records/modelos-contrato.ts';

export const modelosContratoResource: Resource = ({ routes }) => {
  routes.get('/contratos/modelos', ({ company }) => company.list(modelosContrato, { sort: 'nome' }));

  routes
    .withBody<ModelBody>()
    .post('/contratos/modelos', ({ company, body }) =>
      company.insert(modelosContrato, { ...blank, ...checkedModel(body) }),
    );

  // The timestamp the client last saw is compared with the stored one before the update, so an
  // edit based on an older state is caught before it overwrites anything. Both steps stay inside
  // `once`.
  routes.withBody<ModelBody & EditMarks>().patch('/contratos/modelos/:id', (call) => {
    const { company, params, body } = call;
    return once(call, body.offline_id, () => {
      demandLatestState(body.atualizado_em, company.get(modelosContrato, params.id).atualizado_em);
      return company.update(modelosContrato, params.id, checkedModel(body));
    });
  });

  /** Contracts keep its name. */
  routes.delete('/contratos/modelos/:id', ({ company, params }) => {
    company.remove(modelosContrato, params.id);
  });
};

interface EditMarks {
  atualizado_em?: string;
  offline_id?: string;
}

type ModelBody = Pick<ModeloContrato, 'nome' | 'tipo' | 'descricao' | 'texto_template' | 'ativo'>;

const blank: ModelBody = { nome: '', tipo: 'locacao', descricao: null, texto_template: '', ativo: true };

/**
 * The trimmed name is spread last and so wins over the one from `formFields`: ' Locação ' is kept
 * as 'Locação'. A missing or blank name is refused with 400, also in an edit, which therefore has
 * to send the name each time.
 */
function checkedModel(body: ModelBody): ModelBody {
  const nome = String(body.nome ?? '').trim();
  if (!nome) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome do modelo.');
  return { ...formFields(blank, body), nome } as ModelBody;
}
