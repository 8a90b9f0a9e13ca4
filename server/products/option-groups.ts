/*
 * Answers a product's option groups in the order of its links. The link supplies the limits on
 * choices, ordem and ativo, the group its name, calculation and components; links that are
 * switched off are included.
 */
import type { Records } from '../frame/records.ts';
import { gruposComponentes, vinculosComponentes } from './records/grupos-componentes.ts';

export function optionGroupsOf(company: Records, produto_id: string) {
  const links = company.list(vinculosComponentes, { where: { produto_id }, sort: 'ordem' });
  return links.map(({ id: vinculo_id, grupo_id, obrigatorio, minimo_escolhas, maximo_escolhas, ordem, ativo }) => {
    const { nome, descricao, tipo_calculo, componentes } = company.get(gruposComponentes, grupo_id);
    const grupo = { grupo_id, grupo_nome: nome, grupo_descricao: descricao, tipo_calculo, componentes };
    return { vinculo_id, ...grupo, obrigatorio, minimo_escolhas, maximo_escolhas, ordem, ativo };
  });
}
