/*
 * Keeps the state of the model chooser and hands its props to the caller, along with a function
 * that opens it. The record to print is derived on each render, so a change of level applies to
 * the next print or PDF.
 */
import { useState } from 'react';
import { useSave } from '../../../shell/form/use-save.ts';
import type { ResumoCaixa } from '../../caixa-record.ts';
import type { CashSummaryModelChooserProps, DetailLevel } from './cash-summary-model-chooser.tsx';
import { cashSummaryToPrint, type ShownShift } from './cash-summary-record.ts';
import { printCashSummary, saveCashSummaryPdf } from './print-cash-summary.ts';

/** Prints or saves the summary that is shown, in the model that the user chooses. */
export function useCashSummaryPrint(summary: ResumoCaixa | undefined, shown: ShownShift) {
  const [isChoosing, setChoosing] = useState(false);
  const [level, setLevel] = useState<DetailLevel>('detalhada');
  const printing = useSave();
  const toPrint = summary && cashSummaryToPrint(summary, shown, level === 'detalhada');

  // Needs a record as well as the user's wish: while the summary is undefined, the chooser stays
  // shut.
  const chooser: CashSummaryModelChooserProps = {
    isOpen: isChoosing && toPrint !== undefined,
    level,
    onLevelChange: setLevel,
    onClose: () => setChoosing(false),
    onPrint: (model) => toPrint && printing.run({ write: () => printCashSummary(toPrint, model) }),
    // Runs outside `printing`, so `isPrinting` doesn't tell of a PDF being saved.
    onSavePdf: async () => toPrint && saveCashSummaryPdf(toPrint),
  };
  return { isPrinting: printing.isSaving, chooseModel: () => setChoosing(true), chooser };
}
