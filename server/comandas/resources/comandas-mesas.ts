import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { OfflineMarks, Resource } from '../../frame/resource.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { openComandasOn } from '../comanda-opening.ts';
import { type Mesa, mesas } from '../records/mesas.ts';

export const comandasMesasResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/comandas/mesas', ({ caller, company }) => listTables(company, caller.ownerId));

  routes.withBody<MesaBody>().post('/comandas/mesas', ({ caller, company, body }) => {
    caller.demandPermission('comandas_mesas:criar');
    const numero = demandNumber(company, body.numero);
    const { nome = '', capacidade = 4, status = 'livre', ativo = true, offline_id, id = offline_id } = body;
    demandCapacity(body);
    const codigo_acesso = String(1000 + Math.floor(Math.random() * 9000));
    const fields = { numero, nome, capacidade, status, ativo, codigo_acesso, id, offline_id };
    return tableAnswer(company, caller.ownerId, company.insert(mesas, fields));
  });

  routes.withBody<MesaBody>().put('/comandas/mesas/:id', ({ caller, company, params, body }) => {
    caller.demandPermission('comandas_mesas:atualizar');
    const before = company.get(mesas, params.id);
    const { numero, nome, capacidade, status, ativo } = body;
    demandCapacity(body);
    const changes = {
      numero: numero == null ? before.numero : demandNumber(company, numero, before.id),
      nome: nome ?? before.nome,
      capacidade: capacidade ?? before.capacidade,
      status: status ?? before.status,
      ativo: ativo ?? before.ativo,
    };
    return tableAnswer(company, caller.ownerId, company.update(mesas, before.id, changes));
  });

  routes.withBody<OwnerConsent>().delete('/comandas/mesas/:id', ({ caller, company, params, body }) => {
    caller.demandPermission('comandas_mesas:excluir');
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    if (openComandasOn(company, params.id) > 0) {
      throw new Refusal(409, 'MESA_OCUPADA', 'Não é possível excluir mesa com comandas abertas.');
    }
    // Closed comandas go on naming it.
    company.update(mesas, params.id, { excluido: true });
    return { mensagem: 'Mesa excluída.' };
  });
};

/** By their numbers. */
export function listTables(company: Records, ownerId: string) {
  return company
    .list(mesas, { where: { excluido: false } })
    .sort((a, b) => byNumber.compare(a.numero, b.numero))
    .map((mesa) => tableAnswer(company, ownerId, mesa));
}

function tableAnswer(company: Records, usuario_id: string, mesa: Mesa) {
  return { ...mesa, usuario_id, comandas_abertas: openComandasOn(company, mesa.id) };
}

function demandNumber(company: Records, typed: unknown, ownId?: string): string {
  const numero = String(typed ?? '').trim();
  if (!numero) throw new Refusal(400, 'DADOS_INVALIDOS', 'Número da mesa é obrigatório.');
  if (company.list(mesas, { where: { numero, excluido: false } }).some(({ id }) => id !== ownId)) {
    throw new Refusal(409, 'NUMERO_EM_USO', 'Já existe uma mesa com este número.');
  }
  return numero;
}

/** A table that was made without a connection may have its comandas already, and is taken as it is. */
function demandCapacity({ capacidade, criado_em_offline }: MesaBody & OfflineMarks): void {
  if (capacidade == null || criado_em_offline || (capacidade >= 1 && capacidade <= 20)) return;
  throw new Refusal(400, 'DADOS_INVALIDOS', 'A capacidade deve ficar entre 1 e 20.');
}

const byNumber = new Intl.Collator('pt-BR', { numeric: true });

type MesaBody = Partial<Pick<Mesa, 'id' | 'numero' | 'nome' | 'capacidade' | 'status' | 'ativo'>>;
