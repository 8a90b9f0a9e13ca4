import { type ComponentType, useState, useSyncExternalStore } from 'react';
import { getSessionIdentity } from '../../data/session/session.ts';
import { isDialogOpen, subscribeDialogs } from '../keys/open-dialogs.ts';
import { lazyComponent } from '../lazy-component.ts';
import { lazyDialog } from '../lazy-dialog.tsx';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { NotFoundPage } from './not-found-page.tsx';

/** A screen of the system itself. `route-permissions.ts` says who may open it. */
export interface MainRoute {
  path: string;
  page: ComponentType;
}

const OpenCaixaDialog = lazyDialog(() => import('../../sale/register/open-caixa-dialog.tsx'), 'OpenCaixaDialog');
const MobileHome = lazyComponent(() => import('../mobile/mobile-home.tsx'), 'MobileHome');
const OnboardingPage = lazyComponent(() => import('../onboarding/onboarding-page.tsx'), 'OnboardingPage');
const PdvScreen = lazyComponent(() => import('../../sale/pdv-screen.tsx'), 'PdvScreen');
const StaffListPage = lazyComponent(() => import('../../staff/registry/list/staff-list-page.tsx'), 'StaffListPage');

/** The model of a list page, for who develops screens. A production build leaves it out. */
const ListPageSample =
  import.meta.env.DEV && lazyComponent(() => import('../ui/gallery/list-page-sample.tsx'), 'ListPageSample');

/** The first that matches is shown. */
export const mainRoutes: readonly MainRoute[] = [
  { path: '/onboarding/primeiro-acesso', page: FirstAccess },
  { path: '/', page: Home },
  { path: '/sistema', page: PdvScreen },
  { path: '/pos', page: PdvScreen },
  {
    path: '/comandas',
    page: lazyComponent(() => import('../../comandas/screen/comandas-screen.tsx'), 'ComandasScreen'),
  },
  {
    path: '/hospedagem',
    page: lazyComponent(() => import('../../lodging/screen/hospedagem-screen.tsx'), 'HospedagemScreen'),
  },
  { path: '/produtos', page: lazyComponent(() => import('../../products/list/products-page.tsx'), 'ProductsPage') },
  {
    path: '/servicos',
    page: lazyComponent(() => import('../../products/services/services-page.tsx'), 'ServicesPage'),
  },
  { path: '/clientes', page: lazyComponent(() => import('../../customers/page/customers-page.tsx'), 'CustomersPage') },
  { path: '/colaboradores', page: StaffListPage },
  { path: '/colaboradores/novo', page: StaffListPage },
  {
    path: '/colaboradores/:id',
    page: lazyComponent(() => import('../../staff/registry/staff-detail-page.tsx'), 'StaffDetailPage'),
  },
  { path: '/empresa', page: lazyComponent(() => import('../company/companies-page.tsx'), 'CompaniesPage') },
  { path: '/relatorios', page: lazyComponent(() => import('../../reports/reports-page.tsx'), 'ReportsPage') },
  {
    path: '/buscar-vendas',
    page: lazyComponent(() => import('../../sales/search/sales-search-page.tsx'), 'SalesSearchPage'),
  },
  {
    path: '/configuracoes/conta',
    page: lazyComponent(() => import('../../settings/account/account-settings-page.tsx'), 'AccountSettingsPage'),
  },
  {
    path: '/configuracoes/empresa',
    page: lazyComponent(() => import('../../settings/company-settings-page.tsx'), 'CompanySettingsPage'),
  },
  {
    path: '/patrimonio',
    page: lazyComponent(() => import('../../stock/assets/patrimonio-page.tsx'), 'PatrimonioPage'),
  },
  {
    path: '/orcamentos',
    page: lazyComponent(() => import('../../quotes/list/quotes-page.tsx'), 'OrcamentosScreen'),
  },
  {
    path: '/orcamentos/novo',
    page: lazyComponent(() => import('../../quotes/wizard/orcamento-wizard.tsx'), 'OrcamentoWizard'),
  },
  {
    path: '/ordens-servico',
    page: lazyComponent(() => import('../../quotes/service-orders/service-orders-page.tsx'), 'OrdensServicoScreen'),
  },
  {
    path: '/ordens-servico/criar',
    page: lazyComponent(() => import('../../quotes/service-orders/form/service-order-page.tsx'), 'OrdemServicoForm'),
  },
  {
    path: '/contas-pagar',
    page: lazyComponent(() => import('../../payables/screen/contas-pagar-screen.tsx'), 'ContasPagarScreen'),
  },
  {
    path: '/agendamento',
    page: lazyComponent(() => import('../../scheduling/agenda/agenda-page.tsx'), 'AgendaPage'),
  },
  {
    path: '/agendamento/lista',
    page: lazyComponent(() => import('../../scheduling/my-agenda/my-agenda-page.tsx'), 'MyAgendaPage'),
  },
  {
    path: '/meus-recebimentos',
    page: lazyComponent(() => import('../../staff/earnings/my-earnings-page.tsx'), 'MyEarningsPage'),
  },
  {
    path: '/pedidos',
    page: lazyComponent(() => import('../../quotes/board/orders-board-page.tsx'), 'OrdersBoardPage'),
  },
  {
    path: '/agendamento/colaborador/:colaboradorId/servicos',
    page: lazyComponent(
      () => import('../../scheduling/staff-services/collaborator-services-page.tsx'),
      'CollaboratorServicesPage',
    ),
  },
  {
    path: '/caixa/fechamento',
    page: lazyComponent(() => import('../../sales/closing/cash-closing-route.tsx'), 'CashClosingRoute'),
  },
  {
    path: '/delivery',
    page: lazyComponent(() => import('../../delivery/panel/screen/delivery-admin-page.tsx'), 'DeliveryAdminPage'),
  },
  {
    path: '/cozinha',
    page: lazyComponent(() => import('../../comandas/kitchen/kitchen-board-page.tsx'), 'KitchenBoardPage'),
  },
  {
    path: '/contratos',
    page: lazyComponent(() => import('../../contracts/screen/contracts-page.tsx'), 'ContractsPage'),
  },
  { path: '/lembretes', page: lazyComponent(() => import('../reminders/reminders-page.tsx'), 'RemindersPage') },
  {
    path: '/catalogo',
    page: lazyComponent(() => import('../../stock/catalog/admin/catalog-admin-page.tsx'), 'CatalogAdminPage'),
  },
  ...(ListPageSample ? [{ path: '/controles/lista', page: ListPageSample }] : []),
  { path: '*', page: NotFoundPage },
];

/** A window that becomes narrow, or a tablet that is turned, keeps the counter until its payment and dialogs have ended. */
function Home() {
  const [isPaying, setPaying] = useState(false);
  const isNarrow = useMobileViewport();
  const [showsCounter, setShowsCounter] = useState(!isNarrow);
  const isHeldByDialog = useSyncExternalStore(subscribeDialogs, () => isNarrow && showsCounter && isDialogOpen());
  const needsCounter = !isNarrow || isPaying || isHeldByDialog;
  if (needsCounter !== showsCounter) setShowsCounter(needsCounter);
  if (needsCounter) return <PdvScreen onPayingChange={setPaying} />;
  return (
    <MobileHome registerOpening={(close) => <OpenCaixaDialog isOpen onOpenChange={close} onUnavailable={close} />} />
  );
}

function FirstAccess() {
  return getSessionIdentity().isProprietario ? <OnboardingPage /> : <PdvScreen />;
}
