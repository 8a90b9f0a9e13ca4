import { FileSpreadsheet, FileUp } from 'lucide-react';
import { isOfflineMode, useOfflineMode } from '../../data/offline-mode.ts';
import type { Action } from '../../shell/page/action.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';

/** The two imports, as the header of the products page offers them. */
export function useImportActions(open: (dialog: { name: 'xmlImport' | 'sheetImport' }) => void): Action[] {
  const hidden = useMobileViewport();
  const disabled = useOfflineMode() && 'Importar XML indisponível porque o sistema está offline';

  function importXml() {
    if (!isOfflineMode()) return open({ name: 'xmlImport' });
    toast.error(
      'Disponível somente online',
      'A importação de XML continua disponível somente quando o servidor estiver online.',
    );
  }

  return [
    { label: 'Importar XML', icon: FileUp, hidden, disabled, run: importXml },
    { label: 'Importar Planilha', icon: FileSpreadsheet, hidden, run: () => open({ name: 'sheetImport' }) },
  ];
}
