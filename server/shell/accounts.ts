import type { Records } from '../frame/records.ts';
import { type Empresa, empresas } from '../settings/records/empresas.ts';
import {
  type Colaborador,
  colaboradorEmpresas,
  colaboradores,
  colaboradorPermissoes,
} from '../staff/records/colaboradores.ts';
import { type Permissao, permissoes } from '../staff/records/permissoes.ts';
import { type Usuario, usuarios } from './records/usuarios.ts';

/** Someone who can log in: an owner, or a member of an owner's staff. */
export interface Account extends LoginUser {
  cpf: string;
  ativo: boolean;
  bloqueado: boolean;
}

/** The user as the interface knows it. */
export interface LoginUser {
  id: string;
  nome: string;
  sobrenome: string;
  email: string;
  nome_usuario: string;
  papel: 'proprietario' | 'colaborador' | 'superadmin';
  /** Of staff: the owner's id. */
  usuario_id?: string;
  colaborador_id?: string;
  liberar_carteira?: boolean;
  comissiona_servicos?: boolean;
  comissiona_produtos?: boolean;
}

export function findAccount(everything: Records, { id }: { id: string }): Account | undefined {
  const usuario = everything.find(usuarios, id);
  if (usuario) return ownerAccount(usuario);
  const colaborador = everything.find(colaboradores, id);
  return colaborador && staffAccount(colaborador);
}

/** By user name, e-mail or CPF, as typed. */
export function findAccountByLogin(everything: Records, typed: string): Account | undefined {
  const login = typed.trim().toLowerCase();
  const digits = login.replace(/[.-]/g, '');
  const isMeant = ({ nome_usuario, email, cpf }: Account) =>
    (login && [nome_usuario, email].some((name) => name.toLowerCase() === login)) ||
    (digits && cpf.replace(/[.-]/g, '') === digits);
  return (
    everything.list(usuarios).map(ownerAccount).find(isMeant) ??
    everything.list(colaboradores).map(staffAccount).find(isMeant)
  );
}

export function companiesOf(everything: Records, account: Account): Empresa[] {
  if (account.papel === 'superadmin') return everything.list(empresas, { sort: 'nome' });
  if (account.papel === 'proprietario') {
    return everything.list(empresas, { where: { usuario_id: account.id }, sort: 'nome' });
  }
  const links = everything.list(colaboradorEmpresas, { where: { colaborador_id: account.id } });
  return everything.list(empresas, { where: { id: links.map(({ empresa_id }) => empresa_id) }, sort: 'nome' });
}

/** Owners hold every permission, staff what they were granted in the company. */
export function permissionsOf(company: Records, account: Account): Permissao[] {
  if (account.papel !== 'colaborador') return permissoes;
  const granted = company.list(colaboradorPermissoes, { where: { colaborador_id: account.id } });
  const ids = new Set(granted.map(({ permissao_id }) => permissao_id));
  return permissoes.filter(({ id }) => ids.has(id));
}

/** The menus that come with a user's permissions in a company. Staff get none whose screen would stay closed to them. */
export function menusOf(granted: readonly Permissao[], { papel }: Account): string[] {
  const opens = ({ menu, chave }: Permissao) => papel !== 'colaborador' || !(menu in key) || key[menu] === chave;
  return [...new Set(granted.filter(opens).map(({ menu }) => menu))];
}

/** Of the menus whose screen opens by a single permission; null where it opens to owners alone. */
const key: Record<string, string | null> = {
  Agendamentos: 'agendamentos:listar',
  Caixa: 'caixa:fechamento',
  Colaboradores: null,
  Comandas: 'comandas:criar',
  Orcamentos: 'orcamentos:listar',
  'Ordens de Servico': 'ordens_servico:listar',
  Patrimonio: null,
  Preparo: 'itens_preparo:listar',
  Produtos: 'produtos:listar',
};

export function loginUser({ cpf, ativo, bloqueado, ...user }: Account): LoginUser {
  return user;
}

function ownerAccount({ id, nome, sobrenome, email, nome_usuario, papel, cpf, ativo }: Usuario): Account {
  return { id, nome, sobrenome, email, nome_usuario, papel, cpf, ativo, bloqueado: false };
}

function staffAccount(colaborador: Colaborador): Account {
  const [nome = '', ...sobrenomes] = colaborador.nome.split(' ');
  return {
    id: colaborador.id,
    nome,
    sobrenome: sobrenomes.join(' '),
    email: colaborador.email,
    nome_usuario: colaborador.nome_usuario,
    papel: 'colaborador',
    usuario_id: colaborador.usuario_id,
    colaborador_id: colaborador.id,
    liberar_carteira: colaborador.liberar_carteira,
    comissiona_servicos: colaborador.comissiona_servicos,
    comissiona_produtos: colaborador.comissiona_produtos,
    cpf: colaborador.cpf,
    ativo: colaborador.ativo,
    bloqueado: colaborador.bloqueado,
  };
}
