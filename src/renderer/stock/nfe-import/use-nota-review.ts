import { useCallback, useMemo, useState } from 'react';
import { refreshProducts } from '../../products/refresh-products.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type ImportProgress, importSelectedNotaItems, type NotaImport } from './import-items.ts';
import { importObstacle, previewLines } from './line-outcome.ts';
import { DEFAULT_IMPORT_OPTIONS, type ItemNotaEntrada, type NotaEntradaXml } from './nota-entrada-record.ts';
import type { ReadNota } from './use-nota-intake.ts';
import type { WrittenLine } from './written-products.ts';

export type NotaReview = ReturnType<typeof useNotaReview>;

/** A note from its reading to its save. After a save with failures only the failed lines are left. */
export function useNotaReview(onSuccess: (() => void) | undefined, onClose: () => void) {
  const [nota, setNota] = useState<NotaEntradaXml | null>(null);
  const [items, setItems] = useState<ItemNotaEntrada[]>([]);
  const [options, setOptions] = useState(DEFAULT_IMPORT_OPTIONS);
  const [written, setWritten] = useState<WrittenLine[]>([]);
  const [progress, setProgress] = useState(noProgress);
  const [unanswered] = useState<NotaImport['unanswered']>(() => new Map());
  const saving = useSave();
  const preview = useMemo(() => previewLines(items, options, written), [items, options, written]);
  const selected = items.filter(({ selecionado }) => selecionado);

  function begin(read: ReadNota) {
    setNota(read.nota);
    setItems(read.items);
  }

  const changeLine = useCallback((id: string, changes: Partial<ItemNotaEntrada>) => {
    setItems((lines) => lines.map((line) => (line.id === id ? { ...line, ...changes } : line)));
  }, []);

  function selectAll(selecionado: boolean) {
    setItems((lines) => lines.map((line) => (line.selecionado === selecionado ? line : { ...line, selecionado })));
  }

  function save() {
    void saving.run({
      write() {
        setProgress(noProgress);
        return importSelectedNotaItems(selected, { nota, options, written, unanswered }, setProgress);
      },
      refresh: refreshProducts,
      onSaved: finish,
    });
  }

  function finish({ written: saved, errors }: ImportProgress) {
    if (saved.length === 0) {
      toast.error('Erro na importação', 'Nenhum produto foi importado. Verifique os erros.');
      return;
    }
    const failures = errors.length > 0 ? ` ${errors.length} erro(s).` : '';
    toast.success('Importação concluída', `${saved.length} produto(s) importado(s) com sucesso.${failures}`);
    onSuccess?.();
    if (errors.length === 0) return onClose();
    setWritten([...written, ...saved]);
    setItems(selected.filter(({ id }) => !saved.some(({ line }) => line.id === id)));
  }

  return {
    items,
    preview,
    selectedCount: selected.length,
    obstacle: importObstacle(selected),
    options,
    progress,
    isSaving: saving.isSaving,
    begin,
    setOptions,
    changeLine,
    selectAll,
    save,
  };
}

const noProgress: ImportProgress = { written: [], errors: [] };
