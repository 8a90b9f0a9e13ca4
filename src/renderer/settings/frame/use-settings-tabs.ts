import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useLocation, useSearch } from 'wouter';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { releasePageWork } from '../../shell/typed-work.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { COMPANY_SETTINGS_TABS } from '../company-settings-tabs.ts';
import { type SettingsTabId, settingsTabPath } from '../settings-tab-rules.ts';
import { selectedTab, visibleTabs } from './tab-choice.ts';
import { onTipoCupomChanged } from './tipo-cupom-changed.ts';

/** The tabs of the user, and the open one. The selection lives in the address alone. */
export function useSettingsTabs() {
  const [, navigate] = useLocation();
  const askedId = new URLSearchParams(useSearch()).get('aba') ?? 'geral';
  const [opening, setOpening] = useState(0);
  const isOffline = useOfflineMode();
  const { temPermissao, carregandoPermissoes } = usePermissions();
  const { data: company, isFetched, refetch } = useQuery(empresaAtualQuery());

  const isLoading = carregandoPermissoes || !isFetched;
  const viewer = { temPermissao, tipoCupom: company?.tipo_cupom, isDesktop: Boolean(getDesktopBridge()) };
  const tabs = isLoading ? [] : visibleTabs(COMPANY_SETTINGS_TABS, viewer);
  const selected = selectedTab(tabs, askedId, isOffline);

  useEffect(() => onTipoCupomChanged(() => void refetch()), [refetch]);
  useEffect(() => {
    if (selected && selected.id !== askedId) navigate(settingsTabPath(selected.id), { replace: true });
  }, [selected, askedId, navigate]);

  /** What was typed in the tab that is left goes with it. */
  function select(id: SettingsTabId): void {
    releasePageWork();
    setOpening(opening + 1);
    navigate(settingsTabPath(id), { replace: true });
  }

  return { tabs, selected, opening, select, isLoading, isOffline };
}
