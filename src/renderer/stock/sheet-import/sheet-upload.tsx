import { useQuery } from '@tanstack/react-query';
import { Download, Upload } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage, toastApiError } from '../../data/api-error.ts';
import { unidadesMedidaQuery } from '../../products/unidades-medida.ts';
import { Choice } from '../../shell/ui/choice.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { FileButton } from '../../shell/ui/file-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useLatestTask } from '../../shell/use-latest-task.ts';
import { type ReadSpreadsheet, readProductImportSpreadsheet } from './import-rows.ts';
import { downloadProductImportTemplate } from './product-template.ts';
import { UNREADABLE_SHEET } from './sheet-records.ts';

/** The template goes out, and the filled file comes back. */
export function SheetUpload({ onRead }: { onRead: (read: ReadSpreadsheet) => void }) {
  const units = useQuery(unidadesMedidaQuery());
  const [isReading, setReading] = useState(false);
  const begin = useLatestTask();

  async function downloadTemplate() {
    const known = units.data ?? (await units.refetch({ cancelRefetch: false })).data ?? [];
    await downloadProductImportTemplate(known).catch((error) => toastApiError(toast.error, error));
  }

  async function read(file: File) {
    const counts = begin();
    setReading(true);
    try {
      const sheet = await readProductImportSpreadsheet(file, units.data ?? []);
      if (!counts()) return;
      if (sheet.rows.length > 0) onRead(sheet);
      else toast.error('Planilha vazia', 'Nenhuma linha de produto encontrada no arquivo.');
    } catch (error) {
      if (counts()) toast.error('Erro ao ler a planilha', apiErrorMessage(error, UNREADABLE_SHEET));
    } finally {
      setReading(false);
    }
  }

  return (
    <DialogBody className="space-y-4">
      <Choice
        icon={<Download />}
        name="1. Baixar modelo de planilha"
        description="Arquivo Excel com as colunas certas e exemplos preenchidos, pra você só substituir pelos seus produtos."
        onClick={downloadTemplate}
      />
      <section className="space-y-2 rounded-card bg-canvas p-4">
        <h3 className="text-base font-medium">2. Enviar a planilha preenchida</h3>
        <FileButton
          variant="primary"
          accept=".xlsx,.xls,.csv"
          icon={<Upload />}
          busy={isReading && 'Lendo planilha...'}
          onPick={read}
        >
          Selecionar arquivo
        </FileButton>
        <p className="text-xs text-ink-muted">
          Categorias novas (que ainda não existem no seu cadastro) são criadas automaticamente durante a importação.
        </p>
      </section>
    </DialogBody>
  );
}
