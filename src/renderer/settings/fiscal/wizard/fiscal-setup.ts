import { empresasQuery } from '../../../data/company/empresa.ts';
import type { Empresa } from '../../../data/company/empresa-record.ts';
import { queryClient } from '../../../data/query-client.ts';
import type { useSave } from '../../../shell/form/use-save.ts';
import { configuracaoFiscalQuery } from '../configuracao-fiscal.ts';
import type { ConfiguracaoFiscal } from '../configuracao-fiscal-record.ts';

/** What both wizards start from. */
export interface FiscalSetup {
  company: Empresa;
  /** Empty before the first save. */
  stored: ConfiguracaoFiscal;
}

/** One for a whole wizard: its steps write to one record. */
export type Saving = ReturnType<typeof useSave>;

export type ToastText = readonly [title: string, description: string];

export const LOAD_FAILURE = 'Não foi possível carregar as informações da empresa';

/** Tax regime and state registration show in the company's record too. */
export function refreshFiscalSetup(): Promise<void> {
  void queryClient.invalidateQueries(empresasQuery());
  return queryClient.invalidateQueries(configuracaoFiscalQuery());
}
