import type { PermissionCode } from '../data/session/permission-code.ts';

export type SettingsTabId = keyof typeof SETTINGS_TAB_PERMISSIONS;

/** The code that shows a tab of the company settings to a member of staff, and allows its calls. */
export const SETTINGS_TAB_PERMISSIONS = {
  geral: 'empresa:config_geral',
  pagamentos: 'empresa:config_pagamentos',
  carteira: 'empresa:config_carteira',
  integracoes: 'empresa:config_integracoes',
  notificacoes: 'empresa:config_integracoes',
  'regras-vendas': 'empresa:config_regras_vendas',
  funcionamento: 'empresa:config_funcionamento',
  'estacoes-preparo': 'itens_preparo:listar',
  impressao: 'empresa:configurar_impressao',
  nfe: 'empresa:config_nfe',
  balanca: 'empresa:configurar_impressao',
} as const satisfies Record<string, PermissionCode>;

export const settingsTabPath = (id: SettingsTabId) => `/configuracoes/empresa?aba=${id}`;
