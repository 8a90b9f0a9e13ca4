/*
 * Serves option groups and the links that offer them on products. A group carries its options
 * inside it, a link adds the limits and order for one product, and optionGroupsOf builds the
 * answer from them. Changing or deleting a group and replacing a product's links call tellMenu
 * once the records are written. Creating a group does not, as no product is linked to it yet.
 */
import { randomUUID } from 'node:crypto';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { groupsThatPrice } from '../../../src/renderer/products/grupo-componentes-record.ts';
import { tellMenu } from '../../comandas/live-messages.ts';
import type { Resource } from '../../frame/resource.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { demandName } from '../demand-name.ts';
import { optionGroupsOf } from '../option-groups.ts';
import { priceOnDay } from '../product-reader.ts';
import {
  type Componente,
  type GrupoComponentes,
  gruposComponentes,
  type VinculoComponentes,
  vinculosComponentes,
} from '../records/grupos-componentes.ts';
import { produtos } from '../records/produtos.ts';

export const produtosComponentesResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.get('/produtos/componentes/grupos', ({ company }) => company.list(gruposComponentes, { sort: 'nome' }));

  routes.withBody<GrupoBody>().post('/produtos/componentes/grupos', ({ company, body }) => {
    demandName(body.nome, 'do grupo');
    // componentes stands after the body, or the sent options, which may lack ids, would replace
    // those that withIds completed.
    return company.insert(gruposComponentes, {
      descricao: null,
      ativo: true,
      ...body,
      componentes: withIds(body.componentes),
    });
  });

  // Expects the whole form: nome is demanded even if it did not change, and an absent componentes
  // is stored as an empty list.
  routes.withBody<GrupoBody>().patch('/produtos/componentes/grupos/:id', ({ company, params, body }) => {
    demandName(body.nome, 'do grupo');
    const grupo = company.update(gruposComponentes, params.id, { ...body, componentes: withIds(body.componentes) });
    tellMenu(channels, company);
    return grupo;
  });

  routes.delete('/produtos/componentes/grupos/:id', ({ company, params }) => {
    company.remove(gruposComponentes, params.id);
    // The links go with the group, so no product keeps pointing at one that is gone.
    for (const { id } of company.list(vinculosComponentes, { where: { grupo_id: params.id } })) {
      company.remove(vinculosComponentes, id);
    }
    tellMenu(channels, company);
  });

  /** With a channel only what the company asks for there. */
  routes.get('/produtos/:id/componentes', ({ company, params, query: { canal } }) => {
    const empresa = everything.get(empresas, String(company.companyId));
    // pdv and comandas each follow their own company setting; another canal, or none, gets all
    // groups.
    const isOffered =
      canal === 'pdv' ? empresa.componentes_produto_pdv : canal !== 'comandas' || empresa.componentes_produto_comandas;
    const groups = optionGroupsOf(company, params.id);
    if (isOffered) return groups;
    const { preco_final } = priceOnDay(company.get(produtos, params.id), todaySaoPaulo());
    // Groups that make up the price are still needed where options are switched off. With the
    // product at 0 the till gets the group, and with a price of its own it gets none.
    return groupsThatPrice(toCentavos(preco_final), groups);
  });

  // Replaces all links of the product. The old ones are read before they are removed, because
  // their ids are needed again below. A group that is not sent loses its link, and an empty grupos
  // leaves the product without options.
  routes.withBody<LinksBody>().patch('/produtos/:id/componentes', ({ company, params, body }) => {
    const { id: produto_id } = company.get(produtos, params.id);
    const before = company.list(vinculosComponentes, { where: { produto_id } });
    for (const { id } of before) company.remove(vinculosComponentes, id);
    for (const grupo of body.grupos) {
      // The options in customers' bags name the link.
      const id = before.find(({ grupo_id }) => grupo_id === grupo.grupo_id)?.id;
      // id stands after the spread and is undefined for a group that had no link, which leaves the
      // choice of an id to insert.
      company.insert(vinculosComponentes, { ...grupo, id, produto_id });
    }
    tellMenu(channels, company);
    return optionGroupsOf(company, produto_id);
  });
};

function withIds(componentes: GrupoBody['componentes'] = []): Componente[] {
  // Known options keep their ids, and an empty id counts as a missing one.
  return componentes.map((componente) => ({ ...componente, id: componente.id || randomUUID() }));
}

interface GrupoBody extends Pick<GrupoComponentes, 'nome' | 'tipo_calculo'> {
  /** The whole list; those that exist already carry their ids. */
  componentes: (Omit<Componente, 'id'> & { id?: string })[];
}

interface LinksBody {
  grupos: Pick<
    VinculoComponentes,
    'grupo_id' | 'obrigatorio' | 'minimo_escolhas' | 'maximo_escolhas' | 'ordem' | 'ativo'
  >[];
}
