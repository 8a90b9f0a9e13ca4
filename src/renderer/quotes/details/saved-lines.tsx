/*
 * Shows the stored lines of a quote or service order, as a table on wide screens and as a list of
 * cards on mobile ones. `SavedLines` first settles whether there are lines to show: a failed read,
 * a read still under way and an empty record each get their own notice. The lines then go to one
 * of the two layouts, which share the description and the margin text. Costs are worked out line
 * by line with `lineMargin`, and only where the caller asks for margins.
 */
import { LoaderCircle, PackageOpen } from 'lucide-react';
import type { ReactNode } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import type { ListQuery } from '../../shell/page/list-states.tsx';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { ItemOrcamento } from '../orcamento-record.ts';
import type { ItemOrdemServicoSalvo } from '../ordem-servico-record.ts';
import { lineMargin } from './quote-margins.ts';

type SavedLine = ItemOrcamento | ItemOrdemServicoSalvo;

interface SavedLinesProps {
  /** Undefined until they have been read. */
  itens: readonly SavedLine[] | undefined;
  /**
   * Read only while `itens` is undefined: it tells a failure from a wait, and offers the retry.
   */
  query: ListQuery;
  texts: { title: string; loading: string; failed: string; empty: string };
  /** With the cost and the margin of each product. */
  showsMargins?: boolean;
  /** Stands beside the title. */
  children?: ReactNode;
}

/** The lines of a stored quote or service order, or why they aren't there. */
export function SavedLines({ itens, query, texts, showsMargins = false, children }: SavedLinesProps) {
  const isMobile = useMobileViewport();
  // An error counts only while there are no lines, so lines that were read before stay on screen
  // when a later read fails. The test has to come before the next one, which would otherwise show
  // the spinner for a failed read too.
  if (!itens && query.isError) {
    return (
      <ErrorState
        title={texts.failed}
        description={refusalMessage(query.error, '') || undefined}
        onRetry={() => query.refetch()}
        retrying={query.isFetching}
      />
    );
  }
  if (!itens) {
    return (
      <div role="status">
        <EmptyState icon={<LoaderCircle className="animate-spin" />} title={texts.loading} />
      </div>
    );
  }
  // The title and `children` go as well when there are no lines, so nothing that must be reachable
  // on an empty record belongs in `children`.
  if (itens.length === 0) return <EmptyState icon={<PackageOpen />} title={texts.empty} />;
  return (
    <section>
      <div className="flex min-h-10 flex-wrap items-center justify-between gap-x-4">
        <h3 className="font-semibold">{texts.title}</h3>
        {children}
      </div>
      {isMobile ? (
        <ul className="divide-y divide-line">
          {itens.map((item) => (
            <LineCard key={item.id} item={item} showsMargins={showsMargins} />
          ))}
        </ul>
      ) : (
        <LinesTable itens={itens} showsMargins={showsMargins} />
      )}
    </section>
  );
}

/**
 * The two margin columns depend on `showsMargins` in the head and again in each row. Both places
 * must add the same number of cells, or the total would slip under another heading.
 */
function LinesTable({ itens, showsMargins }: { itens: readonly SavedLine[]; showsMargins: boolean }) {
  return (
    <Table className="shadow-none">
      <TableHead>
        <HeadCell>Descrição</HeadCell>
        <HeadCell align="right">Qtd</HeadCell>
        <HeadCell align="right">Preço Unit.</HeadCell>
        {showsMargins && (
          <>
            <HeadCell align="right">Custo</HeadCell>
            <HeadCell align="right">Margem</HeadCell>
          </>
        )}
        <HeadCell align="right">Total</HeadCell>
      </TableHead>
      <tbody>
        {itens.map((item) => (
          <TableRow key={item.id}>
            <Cell className="py-2 text-ink">
              <Description item={item} />
            </Cell>
            <Cell align="right" className="font-normal">
              {formatTrimmedDecimal(item.quantidade)}
            </Cell>
            <Cell align="right" className="font-normal">
              <Amount centavos={item.preco_unitario_centavos} />
            </Cell>
            {showsMargins && <MarginCells item={item} />}
            <Cell align="right">
              <Amount centavos={item.total_centavos} />
            </Cell>
          </TableRow>
        ))}
      </tbody>
    </Table>
  );
}

/**
 * Gives two cells whatever the line is: a line without a known cost gets dashes, so that the
 * columns stay in step.
 */
function MarginCells({ item }: { item: SavedLine }) {
  const margin = lineMargin(item);
  return (
    <>
      <Cell align="right" className="font-normal">
        {margin ? <Amount centavos={margin.custo} /> : '-'}
      </Cell>
      <Cell align="right" className="font-normal">
        {margin ? <MarginText {...margin} /> : '-'}
      </Cell>
    </>
  );
}

function LineCard({ item, showsMargins }: { item: SavedLine; showsMargins: boolean }) {
  // Null for two reasons, margins not being wanted or the line having no known cost. The card then
  // leaves the cost and margin out, where the table prints dashes.
  const margin = showsMargins ? lineMargin(item) : null;
  return (
    <li className="space-y-1 py-2.5">
      <div className="flex items-baseline justify-between gap-4">
        <Description item={item} />
        <span className="money font-semibold">{formatCentavos(item.total_centavos)}</span>
      </div>
      <div className="flex justify-between gap-4">
        <span className="money text-ink-muted">
          {formatTrimmedDecimal(item.quantidade)} × {formatCentavos(item.preco_unitario_centavos)}
        </span>
        {margin && (
          <span>
            Margem: <MarginText {...margin} />
          </span>
        )}
      </div>
      {margin && <p className="money text-ink-muted">Custo: {formatCentavos(margin.custo)}</p>}
    </li>
  );
}

/**
 * A line without `tipo` gets no badge, and any `tipo` other than `produto` reads `Serviço`.
 */
function Description({ item: { descricao, tipo } }: { item: SavedLine }) {
  return (
    <span className="font-medium wrap-anywhere">
      {descricao}
      {tipo && <Badge className="ml-2 h-5">{tipo === 'produto' ? 'Produto' : 'Serviço'}</Badge>}
    </span>
  );
}

interface MarginTextProps {
  margem: number;
  percentual: number;
  decimals?: number;
}

/**
 * A total of 2700 with a cost of 1500 leaves 1200, or 44.44%: shown as 44% by default and as 44.4%
 * with one decimal. The colour follows the amount and not the percentage, because `marginOf` gives
 * 0% for a total of zero even when the cost makes the margin negative. A margin of exactly zero
 * takes the success colour.
 */
export function MarginText({ margem, percentual, decimals = 0 }: MarginTextProps) {
  return (
    <span className={`money ${margem < 0 ? 'text-danger-ink' : 'text-success-ink'}`}>
      {formatCentavos(margem)} ({percentual.toFixed(decimals)}%)
    </span>
  );
}
