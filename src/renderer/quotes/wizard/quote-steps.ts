import type { Step } from '../../shell/form/step-tabs.tsx';

export type QuoteStep = 'geral' | 'itens' | 'evidencias' | 'pagamento' | 'revisao';

export const QUOTE_WIZARD_STEPS: readonly Step<QuoteStep>[] = [
  { id: 'geral', label: 'Geral' },
  { id: 'itens', label: 'Itens' },
  { id: 'evidencias', label: 'Evidências' },
  { id: 'pagamento', label: 'Pagamento' },
  { id: 'revisao', label: 'Revisão' },
];

/** Photos are for those who work on vehicles. */
export function quoteSteps(isAutomotive: boolean): readonly Step<QuoteStep>[] {
  return QUOTE_WIZARD_STEPS.filter(({ id }) => isAutomotive || id !== 'evidencias');
}

/** A step opens once all before it are complete. */
export function stepStates(steps: readonly Step<QuoteStep>[], isComplete: Record<QuoteStep, boolean>) {
  const firstOpen = steps.findIndex(({ id }) => !isComplete[id]);
  const completed = firstOpen < 0 ? steps.length : firstOpen;
  const ids = steps.map(({ id }) => id);
  return {
    passosConcluidos: new Set(ids.slice(0, completed)),
    passosBloqueados: new Set(ids.slice(completed + 1)),
  };
}
