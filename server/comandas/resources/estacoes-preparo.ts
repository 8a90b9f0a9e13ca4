import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { plainText } from '../../frame/tables.ts';
import { produtos } from '../../products/records/produtos.ts';
import { estacoesPreparo, preparationStations } from '../records/estacoes-preparo.ts';

export const estacoesPreparoResource: Resource = ({ routes }) => {
  routes.get('/estacoes-preparo', ({ company, query }) =>
    preparationStations(company).filter(({ ativo }) => ativo || query.somenteAtivas !== 'true'),
  );

  routes.withBody<{ nome: string }>().post('/estacoes-preparo', ({ company, body }) => {
    const nome = demandName(body.nome);
    const stations = preparationStations(company);
    if (stations.some((station) => plainText(station.nome) === plainText(nome))) {
      throw new Refusal(409, 'NOME_EM_USO', 'Já existe uma estação com este nome.');
    }
    const codigo = freeCode(plainText(nome).replace(/\W+/g, '_'), [
      ...printerKeys,
      ...stations.map(({ codigo }) => codigo),
    ]);
    return company.insert(estacoesPreparo, { codigo, nome, icone: '', ativo: true, ordem: stations.length + 1 });
  });

  routes
    .withBody<{ nome?: string; ativo?: boolean }>()
    .patch('/estacoes-preparo/:id', ({ company, params, body: { nome, ativo } }) =>
      company.update(estacoesPreparo, params.id, {
        ...(nome !== undefined && { nome: demandName(nome) }),
        ...(ativo !== undefined && { ativo }),
      }),
    );

  routes.delete('/estacoes-preparo/:id', ({ company, params }) => {
    const { id, codigo } = company.get(estacoesPreparo, params.id);
    demandUnused(company, codigo);
    company.update(estacoesPreparo, id, { ativo: false, excluido: true });
  });
};

function demandName(nome: unknown): string {
  const name = String(nome ?? '').trim();
  if (name && name.length <= 40) return name;
  throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome da estação, com até 40 letras.');
}

function demandUnused(company: Records, destino_preparo: string): void {
  const uses = company.count(produtos, { where: { destino_preparo, gera_preparo: true } });
  if (uses === 0) return;
  const mensagem = `Esta estação é usada por ${uses} produto(s). Mude a estação deles antes de excluir.`;
  throw new Refusal(409, 'ESTACAO_EM_USO', mensagem);
}

/** A station's code is the key of its printer, beside these. */
const printerKeys = ['balcao', 'comanda', 'delivery', 'etiqueta', 'contrato', 'orcamento', 'documentos', 'meta'];

function freeCode(wanted: string, taken: readonly string[]): string {
  let code = wanted;
  for (let number = 2; taken.includes(code); number++) code = `${wanted}_${number}`;
  return code;
}
