/*
 * Binds the shared result table to products and to services. Each component runs the query for its
 * period and passes it on with a fixed ResultKind that holds the wording, the export and the way a
 * quantity is written. Only products show a cost and can be counted in kilograms.
 */
import { useQuery } from '@tanstack/react-query';
import { Package, Wrench } from 'lucide-react';
import { formatNumberBR } from '../../data/numbers.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import { produtosResultadoQuery, servicosResultadoQuery } from '../dashboard.ts';
import type { ResultadoItem } from '../dashboard-record.ts';
import { exportarResultadoProdutos, exportarResultadoServicos } from './result-export.ts';
import { type ResultKind, ResultTable } from './result-table.tsx';

export function ProductResults({ period }: { period: DayRange }) {
  return (
    <ResultTable
      query={useQuery(produtosResultadoQuery(period.startDate, period.endDate))}
      period={period}
      kind={products}
    />
  );
}

export function ServiceResults({ period }: { period: DayRange }) {
  return (
    <ResultTable
      query={useQuery(servicosResultadoQuery(period.startDate, period.endDate))}
      period={period}
      kind={services}
    />
  );
}

const products: ResultKind = {
  title: 'Resultado por Produto',
  nameTitle: 'Produto',
  icon: Package,
  one: 'produto',
  many: 'produtos',
  showsCost: true,
  quantityText: quantityInUnit,
  exportRows: exportarResultadoProdutos,
};

const services: ResultKind = {
  title: 'Resultado por Serviço',
  nameTitle: 'Serviço',
  icon: Wrench,
  one: 'serviço',
  many: 'serviços',
  showsCost: false,
  // Services have no unit, so the bare number is enough.
  quantityText: ({ quantidade }) => formatNumberBR(quantidade),
  exportRows: exportarResultadoServicos,
};

/**
 * Weighed products carry their unit; the others are written as a plain number.
 */
function quantityInUnit(row: ResultadoItem): string {
  return isWeighedProduct(row) ? `${kilogramFormat.format(row.quantidade)} kg` : formatNumberBR(row.quantidade);
}

/**
 * Rounds to at most two decimals and adds no zeros: 1.256 becomes "1,26" and 2.5 becomes "2,5".
 */
const kilogramFormat = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 });
