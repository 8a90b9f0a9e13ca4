import type { NovoItemOrcamento } from '../orcamento-record.ts';
import { type LinhaItemOrcamento, storedLine } from '../pricing/quote-pricing-rules.ts';

/** A line whose product costs something else than when the quote was saved. */
export interface CostChangeItem {
  /** The line's. */
  id: string;
  descricao: string;
  custoAntigoCentavos: number;
  custoNovoCentavos: number;
}

/** By the line's id. Lines that are left out keep their cost. */
export type CostChoices = Readonly<Record<string, 'antigo' | 'novo'>>;

export function changedCosts(lines: readonly LinhaItemOrcamento[]): CostChangeItem[] {
  return lines.flatMap(({ id, tipo, descricao, custoUnitarioCentavos, custoUnitarioAtualCentavos }) => {
    if (tipo !== 'produto' || custoUnitarioCentavos === null || custoUnitarioAtualCentavos === null) return [];
    const custoAntigoCentavos = Math.round(custoUnitarioCentavos);
    const custoNovoCentavos = Math.round(custoUnitarioAtualCentavos);
    return custoAntigoCentavos === custoNovoCentavos ? [] : [{ id, descricao, custoAntigoCentavos, custoNovoCentavos }];
  });
}

export function buildQuoteItems(lines: readonly LinhaItemOrcamento[], choices: CostChoices = {}): NovoItemOrcamento[] {
  return lines.map((line) => {
    const { codigo_tributacao_nacional, custoUnitarioCentavos, custoUnitarioAtualCentavos } = line;
    const cost =
      choices[line.id] === 'novo' ? (custoUnitarioAtualCentavos ?? custoUnitarioCentavos) : custoUnitarioCentavos;
    return {
      ...storedLine(line),
      ...(codigo_tributacao_nacional && { codigo_tributacao_nacional }),
      ...(cost !== null && { custo_unitario_centavos: Math.round(cost) }),
    };
  });
}
