import { searchKey } from '../../data/search-text.ts';

/** A module that the navigation offers. */
export interface MenuItem {
  key: string;
  name: string;
  /** May carry a query. */
  href: string;
  /** The user's menu that grants it, as the server names it. */
  menu?: string;
  section: 'main' | 'finance' | 'config';
  /** In the sidebar. */
  desktop: boolean;
  /** In the phone's navigation. */
  mobile: boolean;
  /** Only these see it. */
  allowedRoles?: readonly string[];
  badge?: string;
  /** The badge shows until this day begins (yyyy-mm-dd, in UTC). */
  badgeNovoAte?: string;
}

const main = { section: 'main', desktop: true, mobile: true } as const;
const finance = { ...main, section: 'finance' } as const;
const config = { ...main, section: 'config' } as const;
const novo = { badge: 'novo', badgeNovoAte: '2026-06-08' };

/** In the order in which the modules are shown. */
export const menuTable: readonly MenuItem[] = [
  { ...main, key: 'vender', name: 'Vender', href: '/', menu: 'Vendas' },
  { ...main, key: 'comandas', name: 'Comandas', href: '/comandas', menu: 'Comandas' },
  { ...main, key: 'hospedagem', name: 'Hospedagem', href: '/hospedagem', menu: 'Hospedagem' },
  { ...main, key: 'agendamento', name: 'Agendamento', href: '/agendamento', menu: 'Agendamentos' },
  {
    ...main,
    desktop: false,
    key: 'agendamento_lista',
    name: 'Minha Agenda',
    href: '/agendamento/lista',
    menu: 'Agendamentos',
  },
  {
    ...main,
    key: 'meus_recebimentos',
    name: 'Meus Recebimentos',
    href: '/meus-recebimentos',
    allowedRoles: ['colaborador'],
  },
  { ...main, key: 'clientes', name: 'Clientes', href: '/clientes', menu: 'Clientes' },
  { ...main, key: 'produtos', name: 'Produtos', href: '/produtos', menu: 'Produtos' },
  { ...main, key: 'catalogo', name: 'Catálogo Online', href: '/catalogo', menu: 'Catalogo', ...novo },
  { ...main, mobile: false, key: 'delivery', name: 'Delivery', href: '/delivery', menu: 'Delivery' },
  { ...main, mobile: false, key: 'cozinha', name: 'Cozinha', href: '/cozinha', menu: 'Preparo' },
  { ...main, mobile: false, key: 'contratos', name: 'Contratos', href: '/contratos', menu: 'Contratos' },
  { ...main, key: 'lembretes', name: 'Lembretes', href: '/lembretes', menu: 'Lembretes', ...novo },
  { ...main, mobile: false, key: 'patrimonio', name: 'Patrimônio', href: '/patrimonio', menu: 'Patrimonio' },
  { ...main, key: 'colaboradores', name: 'Colaboradores', href: '/colaboradores', menu: 'Colaboradores' },
  { ...main, mobile: false, key: 'pedidos', name: 'Pedidos', href: '/pedidos', menu: 'Pedidos' },
  { ...main, key: 'orcamentos', name: 'Orçamentos', href: '/orcamentos', menu: 'Orcamentos' },
  { ...main, key: 'servicos', name: 'Serviços', href: '/servicos', menu: 'Servicos' },
  { ...main, key: 'ordens_servico', name: 'Ordens de Serviço', href: '/ordens-servico', menu: 'Ordens de Servico' },
  {
    ...main,
    mobile: false,
    key: 'contas_pagar',
    name: 'Contas a Pagar',
    href: '/contas-pagar',
    menu: 'Contas a Pagar',
  },
  { ...main, key: 'caixa_fechamento', name: 'Fechamento de Caixa', href: '/caixa/fechamento', menu: 'Caixa' },
  { ...finance, key: 'busca_vendas', name: 'Busca de Vendas', href: '/buscar-vendas', menu: 'Vendas' },
  { ...finance, key: 'relatorios', name: 'Relatórios', href: '/relatorios', menu: 'Dashboard' },
  { ...config, key: 'config_conta', name: 'Configurações da Conta', href: '/configuracoes/conta', menu: 'Empresa' },
  {
    ...config,
    key: 'config_empresa',
    name: 'Configurações da Empresa',
    href: '/configuracoes/empresa',
    menu: 'Empresa',
    allowedRoles: ['proprietario', 'superadmin'],
  },
  { ...config, key: 'config_carteira', name: 'Carteira', href: '/configuracoes/empresa?aba=carteira', menu: 'Empresa' },
];

export function menusForSection(section: MenuItem['section'], device: 'desktop' | 'mobile'): MenuItem[] {
  return menuTable.filter((item) => item.section === section && item[device]);
}

/** The server writes some of the names without their accents. */
export const normalizeMenuName = searchKey;
