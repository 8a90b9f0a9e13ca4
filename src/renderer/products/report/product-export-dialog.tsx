import { useQuery } from '@tanstack/react-query';
import { Download, FileText, LoaderCircle, type LucideIcon, Sheet } from 'lucide-react';
import { RadioGroup } from 'radix-ui';
import { useEffect, useId, useState } from 'react';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Produto } from '../produto-record.ts';
import {
  downloadProductSheet,
  type ProductReport,
  prepareProductReport,
  printProductReport,
  type ReportLayout,
  saveProductReportPdf,
} from './report-output.ts';
import type { ProductReportRow } from './report-rows.ts';

interface ProductExportDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** Called at each opening. The signal tells that the dialog has closed. */
  carregarProdutos: (signal: AbortSignal) => Promise<Produto[]>;
  /** Gives the spreadsheet a column of sizes. */
  incluirTamanho?: boolean;
}

export function ProductExportDialog({ isOpen, onClose, ...exported }: ProductExportDialogProps) {
  const [layout, setLayout] = useState<ReportLayout>('a4');
  return (
    <Dialog open={isOpen} onOpenChange={(open) => !open && onClose()}>
      <DialogHeader
        icon={<Download />}
        title="Exportar produtos"
        subtitle="Gere uma lista com nome, custo, quantidade atual e status do estoque."
      />
      <ExportChoices {...exported} layout={layout} onLayoutChange={setLayout} />
    </Dialog>
  );
}

interface LayoutChoice {
  layout: ReportLayout;
  onLayoutChange: (layout: ReportLayout) => void;
}

function ExportChoices({
  carregarProdutos,
  incluirTamanho = false,
  ...layoutChoice
}: Omit<ProductExportDialogProps, 'isOpen' | 'onClose'> & LayoutChoice) {
  const query = useReport(carregarProdutos);
  const report = query.data?.rows.length ? query.data : undefined;
  return (
    <DialogBody className="space-y-4">
      <FailedReadNotice query={query}>{NOT_PREPARED}</FailedReadNotice>
      {!query.isError && <Summary rows={query.data?.rows} />}
      <div className="grid gap-2 sm:grid-cols-2">
        <FileButton
          icon={FileText}
          label="Exportar para PDF"
          hint="Abre o layout A4 para salvar como PDF."
          save={report && (() => exportPdf(report))}
        />
        <FileButton
          icon={Sheet}
          label="Exportar em Excel"
          hint="Gera uma planilha para conferência e ajustes."
          save={report && (() => downloadProductSheet(report, incluirTamanho))}
        />
      </div>
      <Printing report={report} {...layoutChoice} />
    </DialogBody>
  );
}

const NOT_PREPARED = 'Não foi possível preparar a lista para exportação.';

/** Read once for one opening, and forgotten after it. */
function useReport(carregarProdutos: ProductExportDialogProps['carregarProdutos']) {
  const query = useQuery({
    queryKey: ['relatorio-produtos', useId()],
    queryFn: ({ signal }) => prepareProductReport(carregarProdutos(signal)),
    staleTime: 'static',
    gcTime: 0,
    retry: false,
  });
  useEffect(() => {
    if (query.error) toast.error('Erro ao carregar produtos', NOT_PREPARED);
  }, [query.error]);
  return query;
}

function Summary({ rows }: { rows: ProductReportRow[] | undefined }) {
  const counts = rows && {
    produtos: rows.length,
    'baixo estoque': rows.filter(({ status }) => /baixo/i.test(status)).length,
    zerados: rows.filter(({ estoque }) => estoque <= 0).length,
  };
  return (
    <div role="status" className="flex h-18 items-center justify-center gap-2 rounded-card bg-canvas text-ink-muted">
      {counts ? (
        Object.entries(counts).map(([label, count]) => (
          <p key={label} className="flex-1 text-center">
            <span className="money block text-xl font-semibold text-ink">{count}</span> {label}
          </p>
        ))
      ) : (
        <>
          <LoaderCircle className="size-4 animate-spin" />
          Preparando lista...
        </>
      )}
    </div>
  );
}

interface FileButtonProps {
  icon: LucideIcon;
  label: string;
  hint: string;
  /** Absent while there is nothing to save. */
  save?: () => Promise<unknown>;
}

function FileButton({ icon: Icon, label, hint, save }: FileButtonProps) {
  const saving = useSave();
  return (
    <Button
      disabled={!save}
      icon={saving.isSaving ? <LoaderCircle className="animate-spin" /> : <Icon />}
      className="h-auto justify-start gap-3 px-3 py-3 text-left whitespace-normal"
      onClick={() => save && saving.run({ write: save, failure: 'Erro ao exportar' })}
    >
      <span>
        {label}
        <Hint>{hint}</Hint>
      </span>
    </Button>
  );
}

function exportPdf(report: ProductReport) {
  return withFailureToast('Erro ao exportar', async () => {
    const result = await saveProductReportPdf(report);
    const { ok, canceled, source, filePath } = result;
    if (ok && !canceled && source === 'desktop-pdf') {
      toast.success('PDF salvo', filePath ? `Arquivo salvo em ${filePath}` : 'Relatório salvo com sucesso.');
    }
    return result;
  });
}

function Printing({ report, layout, onLayoutChange }: LayoutChoice & { report: ProductReport | undefined }) {
  const feedback = useActionFeedback({ successDurationMs: 1800 });
  const print = (printed: ProductReport) =>
    feedback.runWithFeedback(
      async () => (await withFailureToast('Erro ao imprimir', () => printProductReport(printed, layout))).ok,
    );

  return (
    <section className="space-y-2 border-t border-line pt-4">
      <h3 className="font-semibold">Imprimir</h3>
      <RadioGroup.Root
        aria-label="Imprimir"
        value={layout}
        disabled={!report}
        onValueChange={(chosen) => onLayoutChange(chosen as ReportLayout)}
        className="grid grid-cols-2 gap-2"
      >
        {layouts.map(({ value, label, hint }) => (
          <RadioGroup.Item
            key={value}
            value={value}
            className="rounded-control border border-line-strong p-3 text-left font-medium transition-colors disabled:text-ink-faint enabled:aria-checked:border-accent enabled:aria-checked:bg-accent-soft enabled:aria-checked:text-accent-ink"
          >
            {label}
            <Hint>{hint}</Hint>
          </RadioGroup.Item>
        ))}
      </RadioGroup.Root>
      <Button
        variant="primary"
        className="w-full max-sm:h-12"
        icon={<ActionFeedbackIcon state={feedback.state} />}
        busy={feedback.isLoading && 'Imprimindo...'}
        disabled={!report}
        onClick={() => report && print(report)}
      >
        {feedback.isSuccess ? 'Impresso' : 'Imprimir lista'}
      </Button>
    </section>
  );
}

const layouts = [
  { value: 'a4', label: 'A4', hint: 'Lista em tabela.' },
  { value: 'termica', label: 'Térmica', hint: 'Compacto conforme largura configurada.' },
];

function Hint({ children }: { children: string }) {
  return <span className="block text-xs font-normal text-ink-muted in-disabled:text-ink-faint">{children}</span>;
}
