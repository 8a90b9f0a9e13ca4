import type { ComponentType } from 'react';
import { lazyPart } from '../shell/lazy-part.tsx';
import type { SettingsTabRule } from './frame/tab-choice.ts';

export interface SettingsTab extends SettingsTabRule {
  label: string;
  /** Reads and writes its own data. Its code is loaded when the tab is opened. */
  content: ComponentType;
}

/** In the order of the bar. */
export const COMPANY_SETTINGS_TABS: readonly SettingsTab[] = [
  {
    id: 'geral',
    label: 'Geral',
    worksOffline: true,
    content: lazyPart(() => import('./company/company-general-tab.tsx'), 'CompanyGeneralTab'),
  },
  {
    id: 'pagamentos',
    label: 'Pagamentos',
    worksOffline: true,
    content: lazyPart(() => import('./payment-methods/payment-methods-settings.tsx'), 'PaymentMethodsSettings'),
  },
  {
    id: 'carteira',
    label: 'Carteira',
    content: lazyPart(() => import('./wallet/wallet-tab.tsx'), 'WalletTab'),
  },
  {
    id: 'integracoes',
    label: 'Integrações',
    content: lazyPart(() => import('./integrations/integrations-tab.tsx'), 'IntegrationsTab'),
  },
  {
    id: 'notificacoes',
    label: 'Notificações',
    content: lazyPart(() => import('./notifications/notification-settings-tab.tsx'), 'NotificationSettingsTab'),
  },
  {
    id: 'regras-vendas',
    label: 'Regras de Vendas',
    worksOffline: true,
    content: lazyPart(() => import('./sales-rules/sales-rules-settings.tsx'), 'SalesRulesSettings'),
  },
  {
    id: 'funcionamento',
    label: 'Funcionamento',
    worksOffline: true,
    content: lazyPart(() => import('./hours/business-hours-settings.tsx'), 'BusinessHoursSettings'),
  },
  {
    id: 'estacoes-preparo',
    label: 'Estações de Preparo',
    content: lazyPart(() => import('./stations/preparation-stations-tab.tsx'), 'PreparationStationsTab'),
  },
  {
    id: 'impressao',
    label: 'Impressão',
    worksOffline: true,
    content: lazyPart(() => import('./printers/printers-tab.tsx'), 'PrintersTab'),
  },
  {
    id: 'nfe',
    label: 'Configurar Fiscal',
    needs: 'fiscal documents',
    content: lazyPart(() => import('./fiscal/fiscal-settings.tsx'), 'FiscalSettings'),
  },
  {
    id: 'balanca',
    label: 'Balança',
    needs: 'desktop edition',
    worksOffline: true,
    content: lazyPart(() => import('./scale/scale-settings-tab.tsx'), 'ScaleSettingsTab'),
  },
];
