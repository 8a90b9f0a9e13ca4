import { expect, test } from 'vitest';
import { COMPANY_SETTINGS_TABS } from '../company-settings-tabs.ts';
import { selectedTab, visibleTabs } from './tab-choice.ts';

const holding = (...codes: string[]) => ({ temPermissao: (code: string) => codes.includes(code), isDesktop: false });
const owner = { temPermissao: () => true, isDesktop: true };

test.each([
  [holding('empresa:configurar_impressao'), ['impressao']],
  [{ ...holding('empresa:configurar_impressao'), isDesktop: true }, ['impressao', 'balanca']],
  [holding('empresa:config_integracoes', 'empresa:config_nfe'), ['integracoes', 'notificacoes']],
  [{ ...holding('empresa:config_nfe'), tipoCupom: 'sat' as const }, ['nfe']],
])('staff see the tabs of their codes, where company and edition have them', (viewer, ids) => {
  expect(visibleTabs(COMPANY_SETTINGS_TABS, viewer).map(({ id }) => id)).toEqual(ids);
});

test.each([
  [owner, 'carteira', false, 'carteira'],
  [owner, 'carteira', true, 'geral'],
  [owner, 'nfe', false, 'geral'],
  [holding('empresa:config_carteira', 'empresa:config_funcionamento'), 'carteira', true, 'funcionamento'],
  [holding('empresa:config_carteira'), 'geral', true, 'carteira'],
  [holding(), 'geral', false, undefined],
])('a tab that cannot be used gives way to the first that can', (viewer, asked, isOffline, selected) => {
  expect(selectedTab(visibleTabs(COMPANY_SETTINGS_TABS, viewer), asked, isOffline)?.id).toBe(selected);
});
