import { ArrowLeft, Check, FileSpreadsheet } from 'lucide-react';
import { useCallback, useState } from 'react';
import { categoriasKey } from '../../products/categorias.ts';
import { refreshRegistry } from '../../products/registries/refresh-registry.ts';
import { askBeforeLeaving } from '../../shell/ask-before-leaving.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import {
  importSpreadsheetRows,
  type ReadSpreadsheet,
  type ResultadoImportacaoPlanilha,
  readyRows,
} from './import-rows.ts';
import { SheetPreview } from './sheet-preview.tsx';
import { SheetUpload } from './sheet-upload.tsx';

interface SpreadsheetImportDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** At least one product was created. The product and category lists are read again without it. */
  onSuccess?: () => void;
}

/** Creates products from a filled template, in three steps: the file, its rows, the result. */
export function SpreadsheetImportDialog(props: SpreadsheetImportDialogProps) {
  return props.isOpen && <SpreadsheetImport {...props} />;
}

function SpreadsheetImport({ onClose, onSuccess }: SpreadsheetImportDialogProps) {
  const [sheet, setSheet] = useState<ReadSpreadsheet | null>(null);
  const [result, setResult] = useState<ResultadoImportacaoPlanilha | null>(null);
  const { run, isSaving } = useSave();
  const readyCount = sheet ? readyRows(sheet).length : 0;

  const takeInAgain = useCallback((incluirDeNovo: boolean) => {
    setSheet((read) => read && { ...read, incluirDeNovo });
  }, []);

  function save(read: ReadSpreadsheet) {
    void run({
      write: () => askBeforeLeaving(() => importSpreadsheetRows(read)),
      refresh: () => void refreshRegistry(categoriasKey),
      onSaved(imported) {
        setSheet(null);
        setResult(imported);
        if (imported.sucessos > 0) onSuccess?.();
      },
    });
  }

  return (
    <Dialog open size={sheet ? 'xl' : 'md'} onOpenChange={() => isSaving || onClose()}>
      <DialogHeader
        icon={<FileSpreadsheet />}
        title="Importar produtos por planilha"
        subtitle="Baixe o modelo, preencha e envie de volta."
        closable={!isSaving}
      />
      {!sheet && !result && <SheetUpload onRead={setSheet} />}
      {sheet && (
        <>
          <SheetPreview sheet={sheet} isLocked={isSaving} onTakeInAgain={takeInAgain} />
          <DialogFooter>
            <Button icon={<ArrowLeft />} disabled={isSaving} onClick={() => setSheet(null)}>
              Voltar
            </Button>
            <Button
              variant="confirm"
              icon={<Check />}
              disabled={readyCount === 0}
              busy={isSaving && 'Importando...'}
              onClick={() => save(sheet)}
            >
              Importar {readyCount} produto(s)
            </Button>
          </DialogFooter>
        </>
      )}
      {result && <ImportResult result={result} onClose={onClose} />}
    </Dialog>
  );
}

function ImportResult({ result, onClose }: { result: ResultadoImportacaoPlanilha; onClose: () => void }) {
  const { sucessos, erros } = result;
  return (
    <>
      <DialogBody className="space-y-4">
        <Notice tone={sucessos > 0 ? 'success' : 'danger'}>
          {sucessos} produto(s) importado(s){erros.length > 0 && ` · ${erros.length} erro(s)`}
        </Notice>
        {erros.length > 0 && (
          <section>
            <h3 className="mb-1.5 font-medium">Linhas que não foram importadas:</h3>
            <ul className="max-h-64 space-y-1 overflow-y-auto rounded-card bg-canvas px-4 py-3 text-danger-ink">
              {erros.map((erro) => (
                <li key={erro}>• {erro}</li>
              ))}
            </ul>
          </section>
        )}
      </DialogBody>
      <DialogFooter>
        <Button variant="primary" onClick={onClose}>
          Fechar
        </Button>
      </DialogFooter>
    </>
  );
}
