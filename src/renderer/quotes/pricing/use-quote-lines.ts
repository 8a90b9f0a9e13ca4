import { useCallback, useMemo, useState } from 'react';
import { toCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import type { Produto } from '../../products/produto-record.ts';
import { isSameValue } from '../../shell/form/changed-fields.ts';
import { mergedRows } from '../../shell/form/merged-rows.ts';
import {
  areLinesComplete,
  type DescontoGeral,
  type LinhaItemOrcamento,
  type QuoteTotals,
  quoteTotals,
} from './quote-pricing-rules.ts';

/** What is saved of the lines. */
export type PricedLines = Pick<QuoteLines, 'itens' | 'totals'>;

/** The lines of a quote or service order that is being written, its general discount, and what they come to. */
export interface QuoteLines {
  itens: readonly LinhaItemOrcamento[];
  descontoGeral: DescontoGeral;
  totals: QuoteTotals;
  /** There is a line, and each has a quantity and a price. */
  isComplete: boolean;
  /** The discount is in reais per unit. */
  addProduto: (produto: Produto, quantidade: number, precoUnitario?: number, descontoPorUnidade?: number) => void;
  /** Without a service id it is a line typed by hand. Answers the new line. */
  addServico: (
    descricao: string,
    quantidade: number,
    precoUnitario: number,
    servicoId: string | null,
    codigoTributacaoNacional: string | null,
  ) => LinhaItemOrcamento;
  updateItem: (id: string, changes: LineChanges) => void;
  removeItem: (id: string) => void;
  setDescontoGeral: (descontoGeral: DescontoGeral) => void;
}

export type LineChanges = Partial<
  Pick<LinhaItemOrcamento, 'descricao' | 'quantidade' | 'precoUnitario' | 'desconto' | 'descontoTipo'>
>;

/** Mount it with the stored record at hand. Newer lines of that record show among those that the user has changed. */
export function useQuoteLines(stored: Pick<QuoteLines, 'itens' | 'descontoGeral'>): QuoteLines {
  const [{ itens, descontoGeral }, setQuote] = useState(stored);
  const [lastRead, setLastRead] = useState(stored);

  if (stored !== lastRead) {
    const isUntouched = isSameValue(descontoGeral, lastRead.descontoGeral);
    setQuote({
      itens: mergedRows(lastRead.itens, itens, stored.itens, lineKey),
      descontoGeral: isUntouched ? stored.descontoGeral : descontoGeral,
    });
    setLastRead(stored);
  }

  const add = useCallback((line: Omit<LinhaItemOrcamento, 'id'>) => {
    const added = { ...line, id: newId() };
    setQuote((quote) => ({ ...quote, itens: [...quote.itens, added] }));
    return added;
  }, []);

  const addProduto = useCallback<QuoteLines['addProduto']>(
    (produto, quantidade, precoUnitario = produto.preco, desconto = 0) =>
      add({
        ...blankLine,
        tipo: 'produto',
        produtoId: produto.id,
        descricao: produto.nome,
        quantidade,
        precoUnitario,
        desconto,
        custoUnitarioCentavos: produto.custo_oculto || !produto.custo ? null : toCentavos(produto.custo),
      }),
    [add],
  );

  const addServico = useCallback<QuoteLines['addServico']>(
    (descricao, quantidade, precoUnitario, servicoId, codigo_tributacao_nacional) =>
      add({ ...blankLine, descricao, quantidade, precoUnitario, servicoId, codigo_tributacao_nacional }),
    [add],
  );

  const updateItem = useCallback<QuoteLines['updateItem']>((id, changes) => {
    setQuote((quote) => ({
      ...quote,
      itens: quote.itens.map((line) => (line.id === id ? { ...line, ...changes } : line)),
    }));
  }, []);

  const removeItem = useCallback((id: string) => {
    setQuote((quote) => {
      const left = quote.itens.filter((line) => line.id !== id);
      const descontoGeral = left.length > 0 ? quote.descontoGeral : { ...quote.descontoGeral, valor: null };
      return { itens: left, descontoGeral };
    });
  }, []);

  const setDescontoGeral = useCallback((descontoGeral: DescontoGeral) => {
    setQuote((quote) => ({ ...quote, descontoGeral }));
  }, []);

  return {
    itens,
    descontoGeral,
    totals: useMemo(() => quoteTotals(itens, descontoGeral), [itens, descontoGeral]),
    isComplete: areLinesComplete(itens),
    addProduto,
    addServico,
    updateItem,
    removeItem,
    setDescontoGeral,
  };
}

/** Lines get new ids with every save: what tells them apart is what they sell, and the place among equal ones. */
function lineKey(line: LinhaItemOrcamento, lines: readonly LinhaItemOrcamento[]): string {
  const sold = ({ produtoId, servicoId, descricao }: LinhaItemOrcamento) => produtoId || servicoId || descricao;
  const equal = lines.filter((other) => sold(other) === sold(line));
  return `${equal.indexOf(line)} ${sold(line)}`;
}

/** Whether a quote or service order was changed since its form was opened. */
export function isJobChanged<Draft>(
  start: { draft: Draft; lines: Pick<QuoteLines, 'itens' | 'descontoGeral'> },
  draft: Draft,
  { itens, descontoGeral }: QuoteLines,
): boolean {
  return !isSameValue([start.draft, start.lines], [draft, { itens, descontoGeral }]);
}

const blankLine = {
  tipo: 'servico',
  produtoId: null,
  servicoId: null,
  desconto: 0,
  descontoTipo: 'valor',
  codigo_tributacao_nacional: null,
  custoUnitarioCentavos: null,
  custoUnitarioAtualCentavos: null,
} satisfies Partial<LinhaItemOrcamento>;
