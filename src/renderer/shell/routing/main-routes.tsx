import type { ComponentType } from 'react';
import { getSessionIdentity } from '../../data/session/session.ts';
import { lazyComponent } from '../lazy-component.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { NotFoundPage } from './not-found-page.tsx';
import { UpcomingScreen } from './upcoming-screen.tsx';

/** A screen of the system itself. `route-permissions.ts` says who may open it. */
export interface MainRoute {
  path: string;
  page: ComponentType;
}

const MobileHome = lazyComponent(() => import('../mobile/mobile-home.tsx'), 'MobileHome');
const OnboardingPage = lazyComponent(() => import('../onboarding/onboarding-page.tsx'), 'OnboardingPage');
const PdvScreen = lazyComponent(() => import('../../sale/pdv-screen.tsx'), 'PdvScreen');

/** The first that matches is shown. */
export const mainRoutes: readonly MainRoute[] = [
  { path: '/onboarding/primeiro-acesso', page: FirstAccess },
  { path: '/', page: Home },
  { path: '/sistema', page: PdvScreen },
  { path: '/pos', page: PdvScreen },
  { path: '/comandas', page: UpcomingScreen },
  { path: '/hospedagem', page: UpcomingScreen },
  { path: '/produtos', page: UpcomingScreen },
  { path: '/servicos', page: UpcomingScreen },
  { path: '/clientes', page: UpcomingScreen },
  { path: '/colaboradores', page: UpcomingScreen },
  { path: '/colaboradores/novo', page: UpcomingScreen },
  { path: '/colaboradores/:id', page: UpcomingScreen },
  { path: '/empresa', page: lazyComponent(() => import('../company/companies-page.tsx'), 'CompaniesPage') },
  { path: '/relatorios', page: UpcomingScreen },
  { path: '/buscar-vendas', page: UpcomingScreen },
  { path: '/configuracoes/conta', page: UpcomingScreen },
  { path: '/configuracoes/empresa', page: UpcomingScreen },
  { path: '/patrimonio', page: UpcomingScreen },
  { path: '/orcamentos', page: UpcomingScreen },
  { path: '/orcamentos/novo', page: UpcomingScreen },
  { path: '/ordens-servico', page: UpcomingScreen },
  { path: '/ordens-servico/criar', page: UpcomingScreen },
  { path: '/contas-pagar', page: UpcomingScreen },
  { path: '/agendamento', page: UpcomingScreen },
  { path: '/agendamento/lista', page: UpcomingScreen },
  { path: '/meus-recebimentos', page: UpcomingScreen },
  { path: '/pedidos', page: UpcomingScreen },
  { path: '/agendamento/colaborador/:colaboradorId/servicos', page: UpcomingScreen },
  { path: '/caixa/fechamento', page: UpcomingScreen },
  { path: '/delivery', page: UpcomingScreen },
  { path: '/cozinha', page: UpcomingScreen },
  { path: '/contratos', page: UpcomingScreen },
  { path: '/lembretes', page: lazyComponent(() => import('../reminders/reminders-page.tsx'), 'RemindersPage') },
  { path: '/catalogo', page: UpcomingScreen },
  { path: '*', page: NotFoundPage },
];

function Home() {
  return useMobileViewport() ? <MobileHome /> : <PdvScreen />;
}

function FirstAccess() {
  return getSessionIdentity().isProprietario ? <OnboardingPage /> : <PdvScreen />;
}
