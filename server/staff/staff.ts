import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Store } from '../frame/store.ts';
import { type Colaborador, colaboradorEmpresas, colaboradores } from './records/colaboradores.ts';
import { termosComissao } from './records/termos-comissao.ts';

/** Who works in a company, by name. */
export function staffOf({ everything }: Store, company: Records): Colaborador[] {
  const ids = company.list(colaboradorEmpresas).map(({ colaborador_id }) => colaborador_id);
  return everything.list(colaboradores, { where: { id: ids }, sort: 'nome' });
}

export function getStaffMember({ everything }: Store, company: Records, id: string): Colaborador {
  if (!company.first(colaboradorEmpresas, { where: { colaborador_id: id } })) {
    throw new Refusal(404, 'NAO_ENCONTRADO', 'Colaborador não encontrado.');
  }
  return everything.get(colaboradores, id);
}

/** Who has left a company, and may still have to receive something. */
export function formerStaffOf({ everything }: Store, company: Records): Colaborador[] {
  const ids = company.list(termosComissao, { where: { saiu: true } }).map(({ colaborador_id }) => colaborador_id);
  return everything.list(colaboradores, { where: { id: ids }, sort: 'nome' });
}

/** Also one who has left. */
export function getPaidMember(store: Store, company: Records, id: string): Colaborador {
  return formerStaffOf(store, company).find((member) => member.id === id) ?? getStaffMember(store, company, id);
}

/** Name and picture, also of those who have left. Each member is looked up once. */
export function staffFaces({ everything }: Store) {
  const faces = new Map<string, Pick<Colaborador, 'nome' | 'url_imagem_perfil'>>();
  return (id: string) => {
    const { nome, url_imagem_perfil } = faces.get(id) ?? everything.get(colaboradores, id);
    faces.set(id, { nome, url_imagem_perfil });
    return { nome, url_imagem_perfil };
  };
}
