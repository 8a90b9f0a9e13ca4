import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { parseCommaDecimalText } from '../../data/numbers.ts';
import { focusFirstError } from '../../shell/form/first-error.ts';
import { quoteTotals } from '../pricing/quote-pricing-rules.ts';
import type { PricedLines, QuoteLines } from '../pricing/use-quote-lines.ts';
import { blankManualLine, isManualLineEntered, type ManualLineText, manualLineErrors } from './manual-line.ts';

export type ManualLine = ReturnType<typeof useManualLine>;

/**
 * The line that is typed by hand, until it is one of the quote's. The form holds it, not the panel, because whoever goes on or
 * saves without pressing "Adicionar" means that line too.
 */
export function useManualLine(lines: QuoteLines, needsCode = false) {
  /** Null while the panel is closed. */
  const [typed, setTyped] = useState<ManualLineText | null>(null);
  const [showsErrors, setShowsErrors] = useState(false);
  const panel = useRef<HTMLFormElement>(null);
  const errors = typed ? manualLineErrors(typed, needsCode) : {};
  const isComplete = Object.keys(errors).length === 0;
  const isEntered = typed !== null && isManualLineEntered(typed);

  function show(text: ManualLineText | null) {
    setTyped(text);
    setShowsErrors(false);
  }

  /** Makes a typed line one of the quote's, and answers them all. Null for an incomplete one: the panel says what it lacks. */
  function settle(): PricedLines | null {
    if (typed && isEntered && !isComplete) {
      flushSync(() => setShowsErrors(true));
      focusFirstError(panel.current);
      return null;
    }
    show(null);
    if (!typed || !isEntered) return lines;
    const quantidade = Math.max(1, parseCommaDecimalText(typed.quantidade));
    const added = lines.addServico(typed.descricao, quantidade, (typed.preco ?? 0) / 100, null, typed.codigo || null);
    const itens = [...lines.itens, added];
    return { itens, totals: quoteTotals(itens, lines.descontoGeral) };
  }

  return {
    typed,
    change: (changes: Partial<ManualLineText>) => setTyped((before) => before && { ...before, ...changes }),
    toggle: () => show(typed ? null : blankManualLine),
    panel,
    needsCode,
    errors: showsErrors ? errors : {},
    isEntered,
    isComplete,
    /** There are lines to go on with, be it the one that is still being typed. */
    isEnough: lines.isComplete || (isEntered && lines.itens.length === 0),
    settle,
  };
}
