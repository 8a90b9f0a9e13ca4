/*
 * Loads the lines of one registered commission payment and shows them as a receipt that can also
 * be saved as a PDF or a spreadsheet. The lines come from a query keyed by member and payment;
 * together with the amount paid they form one `receipt` object, from which the figures on screen
 * and both exports are worked out. Until the query has data there is no receipt, so the heading
 * shows no amount and the export buttons stay disabled. The table on wide layouts and the cards
 * share the same small cell components, so kind, colour and sign of a line agree in both.
 */
import { useQuery } from '@tanstack/react-query';
import { FileText, Package, ReceiptText, Sheet, WandSparkles } from 'lucide-react';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import type { DetalhePagamentoComissao } from '../comissao-record.ts';
import { detalhesPagamentoQuery } from '../comissoes.ts';
import { LineTable } from '../line-table.tsx';
import { formatMomentDay, formatReferenceDateBr } from '../payment-dates.ts';
import { StaffHeading } from '../staff-heading.tsx';
import {
  buildCommissionReceiptHtml,
  type CommissionReceipt,
  commissionAmountText,
  commissionItemTypeLabel,
  commissionReceiptCsv,
  isAdvance,
  receiptFigures,
} from './commission-receipt.ts';
import { downloadCsv } from './csv-file.ts';
import { showOrSavePdf } from './save-pdf.ts';

interface CommissionReceiptDialogProps {
  isOpen: boolean;
  onClose: () => void;
  colaborador: { id: string; nome: string; url_imagem_perfil: string };
  /** In reais. */
  totalPago: number;
  /**
   * Names the payment by its day when there is no `comissaoId`, and is the first choice for the
   * reference date shown.
   */
  dataPagamento?: string;
  /** Of the last line; counts without a `dataPagamento`. */
  ultimoPagamento?: string;
  /**
   * When given, the lines are looked up by this id and the day is left out of the lookup; the day
   * then serves for display alone.
   */
  comissaoId?: string;
}

/** What a registered payment was made of. */
export function CommissionReceiptDialog({ isOpen, ...props }: CommissionReceiptDialogProps) {
  // The hooks live in the inner component, so a closed dialog mounts nothing and asks for no
  // lines. Moving `useQuery` up here would start the query while the dialog is closed.
  return isOpen && <ReceiptDialog {...props} />;
}

function ReceiptDialog({
  onClose,
  colaborador,
  totalPago,
  dataPagamento,
  ultimoPagamento,
  comissaoId,
}: Omit<CommissionReceiptDialogProps, 'isOpen'>) {
  const { id, nome, url_imagem_perfil } = colaborador;
  // Exactly one of the two keys is sent. An empty `comissaoId` counts as missing, because the test
  // is for truthiness, and the lookup then goes by day.
  const payment = comissaoId ? { comissao_id: comissaoId } : { data_pagamento: dataPagamento };
  const query = useQuery(detalhesPagamentoQuery(id, payment));
  // With `||` an empty `dataPagamento` also gives way to `ultimoPagamento`, which `??` would not
  // do.
  const dataReferencia = formatReferenceDateBr(dataPagamento || ultimoPagamento);
  // Undefined until the rows arrive. An empty array is truthy, so a payment without lines still
  // gives a receipt, and both exports stay available for it.
  const receipt: CommissionReceipt | undefined = query.data && { nome, rows: query.data, totalPago, dataReferencia };
  const figures = receipt && receiptFigures(receipt);
  // Each run of white space becomes one underscore: "Ana  Lima" gives `comissao_Ana_Lima`. The PDF
  // adds its extension directly, while the spreadsheet adds another underscore because
  // `downloadCsv` appends the day and `.csv`.
  const fileName = `comissao_${nome.replace(/\s+/g, '_')}`;
  // The heading carries the sum of the lines and the foot the amount paid. With lines worth 70.00
  // and 68.00 paid, the heading shows 70.00, the fee row 2.00 and the total 68.00. The fee row is
  // left out when the fee is zero.
  return (
    <FormModal
      isOpen
      onClose={onClose}
      title="Comprovante de Comissão"
      subtitle={nome}
      headerIcon={<ReceiptText />}
      cancelText="Fechar"
      hideSaveButton
      footerLeft={
        <>
          <Button
            icon={<FileText />}
            disabled={!receipt}
            onClick={() => receipt && showOrSavePdf(buildCommissionReceiptHtml(receipt), `${fileName}.pdf`)}
          >
            PDF
          </Button>
          <Button
            icon={<Sheet />}
            disabled={!receipt}
            onClick={() => receipt && downloadCsv(`${fileName}_`, commissionReceiptCsv(receipt))}
          >
            Excel
          </Button>
        </>
      }
    >
      <div className="space-y-4">
        <StaffHeading
          nome={nome}
          foto={url_imagem_perfil}
          aside={figures && <p className="money text-xl font-semibold">{formatCentavos(figures.linhas)}</p>}
        >
          Pagamento: {dataReferencia}
        </StaffHeading>
        <ListStates
          rows={query.data}
          query={query}
          skeleton={<LoadingRows rows={4} />}
          empty={<p className="rounded-card bg-canvas px-4 py-6 text-center text-ink-muted">Nenhum item encontrado</p>}
        >
          {(rows) => (
            <>
              <LineTable
                rows={rows}
                widths="grid-cols-[6.5rem_minmax(0,3fr)_minmax(0,2fr)_5.5rem_minmax(0,1.5fr)_9rem]"
                columns={columns}
                card={(row) => <RowCard row={row} />}
              />
              <dl className="space-y-1 px-4 pt-3 text-right font-semibold tabular-nums">
                {figures && figures.taxa > 0 && (
                  <div className="flex justify-end gap-3 text-danger-ink">
                    <dt>(-) Repasse de taxa</dt>
                    <dd>- {formatCentavos(figures.taxa)}</dd>
                  </div>
                )}
                <div className="flex justify-end gap-3 text-base">
                  <dt>Total</dt>
                  <dd>R$ {formatDecimal2(totalPago)}</dd>
                </div>
              </dl>
            </>
          )}
        </ListStates>
      </div>
    </FormModal>
  );
}

/**
 * Six columns, in the order of the six tracks in the `widths` passed to `LineTable`; adding or
 * removing one means changing both. Defined once outside the component, since no cell depends on
 * its state.
 */
const columns = [
  { title: 'Tipo', cell: (row: DetalhePagamentoComissao) => <Kind row={row} /> },
  {
    title: 'Item',
    isName: true,
    cell: ({ item_nome }: DetalhePagamentoComissao) => item_nome,
  },
  { title: 'Cliente', cell: ({ cliente_nome }: DetalhePagamentoComissao) => cliente_nome },
  { title: 'Data', cell: ({ criado_em }: DetalhePagamentoComissao) => formatMomentDay(criado_em) },
  { title: 'Pagamento', cell: ({ forma_pagamento }: DetalhePagamentoComissao) => forma_pagamento || '-' },
  { title: 'Comissão/Desconto', isAmount: true, cell: (row: DetalhePagamentoComissao) => <PaidAmount row={row} /> },
];

/**
 * Icon and label for what a line is. An advance turns red here as it does in `PaidAmount`, because
 * it lowers the payment.
 */
function Kind({ row }: { row: DetalhePagamentoComissao }) {
  // Services and advances have their own icon; a product and any unknown type share the package,
  // while the label tells an unknown type apart as "Item".
  const Icon = row.tipo_item === 'servico' ? WandSparkles : isAdvance(row) ? ReceiptText : Package;
  return (
    <span className={classes('flex items-center gap-1.5', isAdvance(row) && 'text-danger-ink')}>
      <Icon className="size-4 shrink-0" />
      {commissionItemTypeLabel(row)}
    </span>
  );
}

/**
 * The minus sign comes from `commissionAmountText`, so the colour is not the sole mark of a
 * deduction.
 */
function PaidAmount({ row }: { row: DetalhePagamentoComissao }) {
  return (
    <span className={classes('money font-semibold', isAdvance(row) ? 'text-danger-ink' : 'text-success-ink')}>
      {commissionAmountText(row)}
    </span>
  );
}

/**
 * The same facts as the table columns, without titles. A missing client drops out altogether,
 * whereas a missing form of payment keeps its dash as in the table.
 */
function RowCard({ row }: { row: DetalhePagamentoComissao }) {
  return (
    <>
      <div className="flex items-start justify-between gap-3">
        <span className="font-medium wrap-anywhere">{row.item_nome}</span>
        <PaidAmount row={row} />
      </div>
      <div className="flex flex-wrap gap-x-3 text-xs text-ink-muted">
        <Kind row={row} />
        <span>{formatMomentDay(row.criado_em)}</span>
        <span>{row.forma_pagamento || '-'}</span>
        {row.cliente_nome && <span>{row.cliente_nome}</span>}
      </div>
    </>
  );
}
