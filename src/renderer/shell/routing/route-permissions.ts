import type { PermissionCode } from '../../data/session/permission-code.ts';
import type { StoredUser } from '../../data/session/session.ts';
import { matchesPattern } from './route-path.ts';

export const USER_ROLES = ['proprietario', 'colaborador', 'superadmin'] as const;

type Entry = (typeof USER_ROLES)[number] | PermissionCode;

const management: readonly Entry[] = ['proprietario', 'superadmin'];

/** Each opens tabs of its own. */
const reports: readonly PermissionCode[] = [
  'dashboard:overview',
  'relatorios:analise_operacional',
  'relatorios:todos_responsaveis',
];

/**
 * Who may open a screen: the roles named, and whoever holds one of the permission codes. A path that isn't here is open to
 * everyone who is logged in.
 */
export const ROUTE_PERMISSIONS: Readonly<Record<string, readonly Entry[]>> = {
  '/configuracoes/empresa': ['proprietario', 'configuracoes:empresa'],
  '/colaboradores': management,
  '/patrimonio': management,
  '/pos': [],
  '/produtos': ['produtos:listar'],
  '/clientes': ['clientes:listar'],
  '/comandas': ['comandas:criar'],
  '/caixa': ['caixa:abertura'],
  '/fechamento-de-caixa': ['caixa:fechamento'],
  '/caixa/fechamento': ['caixa:fechamento'],
  '/orcamentos': ['orcamentos:listar'],
  '/orcamentos/novo': ['orcamentos:criar'],
  '/servicos': ['servicos:listar'],
  '/ordens-servico': ['ordens_servico:listar'],
  '/ordens-servico/criar': ['ordens_servico:criar'],
  '/contas-pagar': ['contas_pagar:listar'],
  '/agendamento': ['agendamentos:listar'],
  '/agendamento/lista': ['agendamentos:listar'],
  '/meus-recebimentos': ['colaborador'],
  '/cozinha': ['itens_preparo:listar'],
  '/relatorios': reports,
  '/colaboradores/novo': management,
  '/colaboradores/:id': management,
};

export type RouteVisitor = Pick<StoredUser, 'papel' | 'liberar_carteira'>;

/** Whether a screen opens to the user, who holds the codes that `holds` tells. */
export function isRouteOpen(
  path: string,
  user: RouteVisitor | null,
  holds: (code: PermissionCode) => boolean,
): boolean {
  const access = user ? routeAccess(path, user) : 'denied';
  return access === 'open' || (typeof access === 'object' && access.codes.some(holds));
}

/** What the user's role says about a screen; `codes` when one of these permissions decides. */
export type RouteAccess = 'open' | 'denied' | 'home' | { codes: readonly PermissionCode[] };

export function routeAccess(path: string, { papel, liberar_carteira }: RouteVisitor): RouteAccess {
  const rule = ruleOf(path);
  if (rule.length === 0 || papel === 'superadmin') return 'open';
  if (rule.some((entry) => entry === papel)) {
    const keptFromEarnings = papel === 'colaborador' && liberar_carteira === false;
    return keptFromEarnings && matchesPattern(path, '/meus-recebimentos') ? 'home' : 'open';
  }
  const codes = rule.filter(isCode);
  return codes.length > 0 ? { codes } : 'denied';
}

/** A path named in full comes before a pattern that it has the form of. */
function ruleOf(path: string): readonly Entry[] {
  const matching = Object.keys(ROUTE_PERMISSIONS).filter((pattern) => matchesPattern(path, pattern));
  const key = matching.find((pattern) => !pattern.includes(':')) ?? matching[0];
  return (key && ROUTE_PERMISSIONS[key]) || [];
}

function isCode(entry: Entry): entry is PermissionCode {
  return !USER_ROLES.some((role) => role === entry);
}
