import { House, type LucideIcon } from 'lucide-react';
import { isMenuVisible, type MenuAccess } from '../routing/menu-access.ts';
import { menuIcon } from '../routing/menu-icons.ts';
import { menuTable } from '../routing/menu-table.ts';
import { comparablePath } from '../routing/route-path.ts';

/** A place that a phone's navigation leads to. */
export interface MobileMenu {
  name: string;
  href: string;
  icon: LucideIcon;
  /** Of its row in the menu table; the home has none. */
  key?: string;
}

/** Names are shorter than in the menu table. */
const BAR = { vender: 'Vender', relatorios: 'Relatórios', colaboradores: 'Colaborador' };

const SHEET = {
  agendamento: 'Agenda',
  produtos: 'Produtos',
  servicos: 'Serviços',
  orcamentos: 'Orçamentos',
  ordens_servico: 'Ordens de Serviço',
  comandas: 'Comandas',
  hospedagem: 'Hospedagem',
  agendamento_lista: 'Minha Agenda',
  meus_recebimentos: 'Recebimentos',
  clientes: 'Clientes',
  contas_pagar: 'Contas',
  pedidos: 'Pedidos',
  delivery: 'Delivery',
  caixa_fechamento: 'Caixa',
  busca_vendas: 'Busca de Vendas',
  catalogo: 'Catálogo',
  lembretes: 'Lembretes',
  config_empresa: 'Empresa',
  config_conta: 'Conta',
};

export function barMenus(access: MenuAccess): MobileMenu[] {
  return [{ name: 'Inicio', href: '/', icon: House }, ...visibleMenus(BAR, access)];
}

export function sheetMenus(access: MenuAccess): MobileMenu[] {
  return visibleMenus(SHEET, access);
}

/** Below a menu's own path its screens count as well, unless they have a menu of their own. */
export function isMobileMenuActive({ href }: Pick<MobileMenu, 'href'>, currentPath: string): boolean {
  const path = comparablePath(currentPath);
  if (path === href) return true;
  if (href === COUNTER) return path === '/sistema';
  return href !== '/' && path.startsWith(`${href}/`) && menuTable.every((item) => item.href !== path);
}

/** The home stands at "/", where a wide window has the counter. */
const COUNTER = '/pos';

function visibleMenus(names: Record<string, string>, access: MenuAccess): MobileMenu[] {
  return Object.entries(names).flatMap(([key, name]) => {
    const item = menuTable.find((row) => row.key === key);
    if (!item?.mobile || !isMenuVisible(item, access)) return [];
    return { key, name, icon: menuIcon(key), href: key === 'vender' ? COUNTER : item.href };
  });
}
