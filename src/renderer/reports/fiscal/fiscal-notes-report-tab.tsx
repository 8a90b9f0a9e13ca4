/*
 * Shows the fiscal notes of a chosen period, with filters, totals by status, paging and downloads.
 * Period, type, status and page together form the query; its answer feeds the summary cards, the
 * type filter and the list. The rows that have an XML go on to the selection, whose ticked notes
 * the ZIP button downloads. Period, filter and page changes all pass through one wrapper that
 * first empties the selection, so a new control that changes the listed rows has to use it too.
 */
import {
  ChevronLeft,
  ChevronRight,
  CircleCheck,
  CircleX,
  Clock,
  Download,
  FilePlus2,
  FileText,
  TriangleAlert,
} from 'lucide-react';
import { type ReactNode, useMemo, useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { type NotasFiscaisFilter, relatorioFiscalQuery } from '../../sales/relatorio-fiscal.ts';
import type { RelatorioFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { NotaAvulsaDialog } from '../../sales/standalone-nfe/nota-avulsa-dialog.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { type Paging, usePagedQuery } from '../../shell/page/paging.ts';
import { useSelection } from '../../shell/page/use-selection.ts';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { PeriodFields } from '../../shell/ui/fields/period-fields.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { useShownPeriod } from '../../shell/use-shown-period.ts';
import { dayText, ReportBar } from '../report-bar.tsx';
import { FISCAL_STATUS_OPTIONS } from './fiscal-badges.tsx';
import { FiscalNoteList } from './fiscal-note-list.tsx';
import { FISCAL_REPORT_PAGE_SIZE, FISCAL_TYPE_OPTIONS, isNotaSelectable } from './fiscal-notes.ts';
import { useNoteFiles } from './use-note-files.ts';

type Filter = Required<Pick<NotasFiscaisFilter, 'tipo' | 'status'>>;

/** The fiscal notes of a period, for the accountant: their files, and what is wrong with some. */
export function FiscalNotesReportTab() {
  const [period, setPeriod] = useShownPeriod();
  const [{ tipo, status }, setFilter] = useState<Filter>({ tipo: 'todos', status: 'todos' });
  const [isIssuing, setIssuing] = useState(false);
  const filter = { dataInicio: period.startDate, dataFim: period.endDate, tipo, status };
  // The paging hook supplies the page number, and the callback joins it to the current filter. The
  // page size is given twice, to the request and to the hook, and the two must agree or the page
  // count would not match the rows that arrive.
  const { query, rows, paging } = usePagedQuery(
    (page) => ({
      ...relatorioFiscalQuery({ ...filter, page, perPage: FISCAL_REPORT_PAGE_SIZE }),
      select: pageOfNotes,
    }),
    FISCAL_REPORT_PAGE_SIZE,
  );
  // Stays undefined until there are rows, which keeps 'not loaded yet' apart from 'nothing
  // selectable'. The memo hands the selection the same array until the rows change, where a bare
  // filter would make a new one on each render.
  const selectable = useMemo(() => rows?.filter(isNotaSelectable), [rows]);
  // Placeholder data are rows still on the screen while those of another filter or page load. The
  // list disables its boxes meanwhile, so nobody ticks a note that is about to vanish.
  const selection = useSelection(selectable, { onlyListed: true, isWaiting: query.isPlaceholderData });
  // One instance serves the ZIP button here and the buttons in the list, so both see the same
  // running downloads.
  const files = useNoteFiles();
  const { resumo, tiposDisponiveis = [] } = query.data ?? {};

  /** What was ticked belongs to the page on the screen. */
  const anew =
    <Value,>(change: (value: Value) => void) =>
    (value: Value) => {
      // Without this, notes ticked under the old period, filter or page could linger in the
      // selection when the rows are replaced.
      selection.clear();
      change(value);
    };

  // Rows are tested before the error on purpose: when a refresh fails, the list stays on the
  // screen under a notice, and the full error state with its retry button is left for the case
  // without any rows. Loading comes last, when there are neither rows nor an error. An empty array
  // still counts as rows and leads to the empty state.
  return (
    <div className="flex flex-col gap-4">
      <ReportBar
        title="Notas Fiscais"
        note="(NFC-e · NF-e · NFS-e)"
        subtitle={`${dayText(period.startDate)} até ${dayText(period.endDate)}`}
        isFetching={query.isFetching}
      >
        <Button
          variant="primary"
          icon={<FilePlus2 />}
          className="max-sm:h-12 max-sm:w-full"
          onClick={() => setIssuing(true)}
        >
          Emitir nota avulsa
        </Button>
        <PeriodFields period={period} onPeriodChange={anew(setPeriod)} />
        <div className="grid w-full grid-cols-2 gap-2 sm:w-92">
          <Select
            aria-label="Tipo"
            value={tipo}
            onValueChange={anew((next) => setFilter({ tipo: next, status }))}
            options={[
              { value: 'todos', label: 'Todos os tipos' },
              ...FISCAL_TYPE_OPTIONS.filter(({ value }) => tiposDisponiveis.includes(value)),
            ]}
          />
          <Select
            aria-label="Status"
            value={status}
            onValueChange={anew((next) => setFilter({ tipo, status: next }))}
            options={[{ value: 'todos', label: 'Todos os status' }, ...FISCAL_STATUS_OPTIONS]}
          />
        </div>
      </ReportBar>
      {resumo && <FiscalSummary resumo={resumo} />}

      {rows ? (
        <>
          <FailedReadNotice query={query}>Não foi possível atualizar a lista.</FailedReadNotice>
          {rows.length === 0 ? (
            <EmptyState icon={<FileText />} title="Nenhuma nota fiscal encontrada no período." />
          ) : (
            <>
              <div className="flex min-h-10 flex-wrap items-center gap-x-4 gap-y-2">
                <p role="status" className="mr-auto text-xs text-ink-muted">
                  {paging.total} {paging.total === 1 ? 'nota encontrada' : 'notas encontradas'}
                </p>
                {selection.rows.length > 0 && (
                  <div className="flex items-center gap-2 rounded-control bg-accent-soft pl-4">
                    <span className="font-medium text-accent-ink">
                      {selection.rows.length} {selection.rows.length === 1 ? 'selecionada' : 'selecionadas'}
                    </span>
                    <Button
                      icon={<Download />}
                      busy={files.isZipping && 'Baixar ZIP'}
                      onClick={() => files.downloadSelectedNotasZip(selection.rows)}
                    >
                      Baixar ZIP
                    </Button>
                    <Button variant="quiet" className="px-3" onClick={selection.clear}>
                      Limpar
                    </Button>
                  </div>
                )}
              </div>
              <FiscalNoteList notas={rows} selection={selection} files={files} />
              {paging.pageCount > 1 && <Pager paging={{ ...paging, goTo: anew(paging.goTo) }} />}
            </>
          )}
        </>
      ) : query.isError ? (
        <ErrorState
          title="Erro ao carregar notas fiscais."
          onRetry={() => query.refetch()}
          retrying={query.isFetching}
        />
      ) : (
        <Loading>Carregando notas fiscais…</Loading>
      )}
      <NotaAvulsaDialog aberto={isIssuing} onFechar={() => setIssuing(false)} />
    </div>
  );
}

/**
 * Renames notas to data and passes the summary and the available types through untouched. An
 * answer without notes or total becomes an empty page with a total of 0. Being declared outside
 * the component, it keeps the same identity between renders.
 */
function pageOfNotes({ notas = [], total = 0, ...about }: RelatorioFiscal) {
  return { ...about, data: notas, total };
}

function FiscalSummary({ resumo }: { resumo: NonNullable<RelatorioFiscal['resumo']> }) {
  // The amount may be missing from the answer and then counts as 0. It is printed only when at
  // least one note is authorised, so an empty period shows a bare 0 without a sum below it.
  const { autorizadas, valor_autorizado_centavos: authorised = 0, pendentes, canceladas, erros } = resumo;
  return (
    <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
      <FiscalKpiCard
        label="Autorizadas"
        value={autorizadas}
        sub={autorizadas > 0 ? formatCentavos(authorised) : undefined}
        icon={<CircleCheck />}
        colour="bg-success-soft text-success-ink"
      />
      <FiscalKpiCard label="Pendentes" value={pendentes} icon={<Clock />} colour="bg-warning-soft text-warning-ink" />
      <FiscalKpiCard label="Canceladas" value={canceladas} icon={<CircleX />} colour="bg-danger-soft text-danger-ink" />
      <FiscalKpiCard label="Rejeitadas" value={erros} icon={<TriangleAlert />} colour="bg-occupied text-white" />
    </div>
  );
}

interface FiscalKpiCardProps {
  label: string;
  value: number;
  /**
   * When absent or empty, the line under the value is left out altogether.
   */
  sub?: string;
  /**
   * The card sizes the svg itself, so callers pass a bare icon.
   */
  icon: ReactNode;
  /**
   * Background and text classes together; the icon takes its colour from the text.
   */
  colour: string;
}

function FiscalKpiCard({ label, value, sub, icon, colour }: FiscalKpiCardProps) {
  // The label names the section for screen readers and is also its visible heading.
  return (
    <section
      aria-label={label}
      className="flex min-w-0 items-center gap-3 rounded-card bg-surface p-3 shadow-card sm:p-4"
    >
      <span
        className={classes('flex size-9 shrink-0 items-center justify-center rounded-control [&>svg]:size-5', colour)}
      >
        {icon}
      </span>
      <div className="min-w-0">
        <h3 className="text-xs font-medium text-ink-muted">{label}</h3>
        <p className="text-lg leading-6 font-semibold tabular-nums">{value}</p>
        {sub && <p className="money text-xs text-ink-muted">{sub}</p>}
      </div>
    </section>
  );
}

function Pager({ paging: { page, pageCount, pageSize, total, goTo } }: { paging: Paging }) {
  // Pages count from 1. With 30 notes a page and 45 in total, page 2 starts at (2 - 1) * 30 + 1 =
  // 31 and ends at the smaller of 60 and 45, so it reads '31–45 de 45 notas'. The minimum matters
  // on a last page that is not full.
  return (
    <nav aria-label="Páginas" className="flex items-center justify-end gap-2 text-ink-muted tabular-nums">
      <p className="mr-auto">
        {(page - 1) * pageSize + 1}–{Math.min(page * pageSize, total)} de {total} notas
      </p>
      <IconButton
        label="Página anterior"
        aria-disabled={page === 1}
        className={offClasses}
        onClick={() => goTo(page - 1)}
      >
        <ChevronLeft />
      </IconButton>
      {page} / {pageCount}
      <IconButton
        label="Próxima página"
        aria-disabled={page === pageCount}
        className={offClasses}
        onClick={() => goTo(page + 1)}
      >
        <ChevronRight />
      </IconButton>
    </nav>
  );
}

/**
 * Styles the arrows at either end of the pages. They are marked with aria-disabled instead of
 * disabled, so an arrow can keep the keyboard focus when the last step reaches the first or last
 * page.
 */
const offClasses = 'aria-disabled:cursor-default aria-disabled:text-line-strong';
