import type { TipoCupom } from '../../data/company/empresa-record.ts';
import type { PermissionCode } from '../../data/session/permission-code.ts';
import { SETTINGS_TAB_PERMISSIONS, type SettingsTabId } from '../settings-tab-rules.ts';

export interface SettingsTabRule {
  id: SettingsTabId;
  needs?: 'fiscal documents' | 'desktop edition';
  worksOffline?: boolean;
}

interface Viewer {
  temPermissao: (code: PermissionCode) => boolean;
  tipoCupom?: TipoCupom | null;
  isDesktop: boolean;
}

const FISCAL_TYPES: readonly unknown[] = ['nfce', 'sat', 'nfe', 'nfce_nfe', 'nfse'] satisfies TipoCupom[];

export function visibleTabs<Tab extends SettingsTabRule>(tabs: readonly Tab[], viewer: Viewer): Tab[] {
  const has = { 'fiscal documents': FISCAL_TYPES.includes(viewer.tipoCupom), 'desktop edition': viewer.isDesktop };
  return tabs.filter(({ id, needs }) => (!needs || has[needs]) && viewer.temPermissao(SETTINGS_TAB_PERMISSIONS[id]));
}

export function isUsable(tab: SettingsTabRule, isOffline: boolean): boolean {
  return !isOffline || tab.worksOffline === true;
}

/** The tab that the address asks for if it can be used, else the first that can, else the first of all. */
export function selectedTab<Tab extends SettingsTabRule>(visible: Tab[], askedId: string, isOffline: boolean) {
  const usable = visible.filter((tab) => isUsable(tab, isOffline));
  return usable.find(({ id }) => id === askedId) ?? usable[0] ?? visible[0];
}
