import { useCallback, useMemo, useState } from 'react';
import type { Produto } from '../../products/produto-record.ts';
import { refreshProducts } from '../../products/refresh-products.ts';
import { askBeforeLeaving } from '../../shell/ask-before-leaving.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { findArrivedLines } from './arrived-lines.ts';
import { type ImportProgress, importSelectedNotaItems, type NotaImport } from './import-items.ts';
import { importObstacle, importWarning, previewLines } from './line-outcome.ts';
import { matchNewLines } from './match-items.ts';
import {
  DEFAULT_IMPORT_OPTIONS,
  type ItemNotaEntrada,
  importedBefore,
  linkTo,
  type NotaEntradaXml,
} from './nota-entrada-record.ts';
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
  const [isEdited, setEdited] = useState(false);
  const [stockRead] = useState<NotaImport['stockRead']>(() => new Map());
  const saving = useSave();
  const preview = useMemo(() => previewLines(items, options, written), [items, options, written]);
  const selected = items.filter(({ selecionado }) => selecionado);

  function begin(read: ReadNota) {
    setNota(read.nota);
    setItems(read.items);
  }

  const changeLine = useCallback((id: string, changes: Partial<ItemNotaEntrada>) => {
    setEdited(true);
    setItems((lines) => lines.map((line) => (line.id === id ? { ...line, ...changes } : line)));
  }, []);

  function selectAll(selecionado: boolean) {
    setItems((lines) => lines.map((line) => (line.selecionado === selecionado ? line : { ...line, selecionado })));
  }

  async function link(line: ItemNotaEntrada, product: Produto) {
    changeLine(line.id, linkTo(product));
    const linked = items.map((other) => (other.id === line.id ? { ...other, ...linkTo(product) } : other));
    await leaveOutArrived(linked.filter(({ produtoExistente }) => produtoExistente?.id === product.id));
  }

  /** Answers how many lines have arrived since the note was read, from another station or before their product was known. */
  async function leaveOutArrived(lines: readonly ItemNotaEntrada[]): Promise<number> {
    const saved = written.map(({ line, product }) => ({ ...line, produtoExistente: product }));
    const arrived = await findArrivedLines([...saved, ...lines], nota);
    const late = lines.filter(({ id, jaImportado }) => arrived.has(id) && !jaImportado && !stockRead.has(id));
    for (const { id, produtoExistente } of late) changeLine(id, { produtoExistente, ...importedBefore });
    return late.length;
  }

  function save() {
    void saving.run({
      write: () => askBeforeLeaving(importSelected),
      refresh: refreshProducts,
      onSaved: finish,
    });
  }

  async function importSelected(): Promise<ImportProgress> {
    setProgress(noProgress);
    // What a line of an earlier try created is its own.
    const isFirstTry = written.length === 0 && progress.errors.length === 0;
    const lateCount = await leaveOutArrived(isFirstTry ? await matchNewLines(items) : items);
    if (lateCount > 0)
      throw new Error(`${lateCount} linha(s) desta nota já foram importadas. Confira e importe o resto.`);
    const arrived = items.filter(({ jaImportado }) => jaImportado);
    const done = await importSelectedNotaItems(selected, { nota, options, arrived, written, stockRead }, setProgress);
    tellResult(done);
    return done;
  }

  function finish({ written: saved, errors }: ImportProgress) {
    if (saved.length === 0) return;
    onSuccess?.();
    if (errors.length === 0) return onClose();
    setWritten([...written, ...saved]);
    setItems(selected.filter(({ id }) => !saved.some(({ line }) => line.id === id)));
  }

  return {
    items,
    preview,
    selectedCount: selected.length,
    obstacle: importObstacle(preview.filter(({ line }) => line.selecionado)),
    warning: importWarning(selected),
    options,
    progress,
    isSaving: saving.isSaving,
    isEdited,
    begin,
    setOptions,
    changeLine,
    link,
    selectAll,
    save,
  };
}

function tellResult({ written: saved, errors }: ImportProgress): void {
  if (saved.length === 0) {
    toast.error('Erro na importação', 'Nenhum produto foi importado. Verifique os erros.');
    return;
  }
  const failures = errors.length > 0 ? ` ${errors.length} erro(s).` : '';
  toast.success('Importação concluída', `${saved.length} produto(s) importado(s) com sucesso.${failures}`);
}

const noProgress: ImportProgress = { written: [], errors: [] };
