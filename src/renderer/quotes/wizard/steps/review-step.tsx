import { formatDateBR } from '../../../data/dates.ts';
import { formatCentavos, toCentavos } from '../../../data/money.ts';
import { formatTrimmedDecimal } from '../../../data/numbers.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Amount } from '../../../shell/ui/amount.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../../shell/use-mobile-viewport.ts';
import { AparelhoInfoBox } from '../../aparelho-info-box.tsx';
import { aparelhoToFields } from '../../aparelho-record.ts';
import { CustomerFacts } from '../../customer/customer-facts.tsx';
import { paymentText } from '../../pricing/payment-text.ts';
import { type LinhaItemOrcamento, lineAmounts } from '../../pricing/quote-pricing-rules.ts';
import type { QuoteLines } from '../../pricing/use-quote-lines.ts';
import { installmentsOf, type QuoteDraft } from '../quote-draft.ts';

interface OrcamentoReviewStepProps {
  form: FormFields<QuoteDraft>;
  lines: QuoteLines;
  showsDevice: boolean;
}

/** All that the quote will hold, and the notes that go with it. */
export function OrcamentoReviewStep({ form, lines, showsDevice }: OrcamentoReviewStepProps) {
  const { values, text } = form;
  return (
    <>
      <Card className="grid gap-x-8 gap-y-4 max-md:p-4 md:grid-cols-2">
        {showsDevice && (
          <div className="col-span-full empty:hidden">
            <AparelhoInfoBox registro={aparelhoToFields(values.aparelho)} />
          </div>
        )}
        <section>
          <h2 className="text-ink-muted">Cliente</h2>
          {values.cliente ? <CustomerFacts cliente={values.cliente} showsEmail /> : '—'}
        </section>
        <dl className="grid content-start gap-x-4 gap-y-3 sm:grid-cols-2">
          {detailsOf(values).map(([label, value]) => (
            <div key={label} className="min-w-0">
              <dt className="text-ink-muted">{label}</dt>
              <dd className="font-medium wrap-anywhere">{value}</dd>
            </div>
          ))}
        </dl>
      </Card>
      <Card className="space-y-4 max-md:p-4">
        <h2 className="text-base font-semibold">Itens</h2>
        <ReviewedLines itens={lines.itens} />
        <Totals lines={lines} />
      </Card>
      <Card className="grid gap-4 max-md:p-4 md:grid-cols-2">
        <Field label="Observações para o cliente">
          <TextArea placeholder="Observações visíveis ao cliente..." {...text('observacoes')} />
        </Field>
        <Field label="Observações internas">
          <TextArea placeholder="Visível apenas para a equipe..." {...text('observacoes_internas')} />
        </Field>
      </Card>
    </>
  );
}

function detailsOf(draft: QuoteDraft): (readonly [label: string, value: string])[] {
  const [first, ...others] = draft.colaboradores;
  const nome = draft.forma_pagamento_nome;
  const payment = paymentText({ nome, parcelas: installmentsOf(draft), entradaCentavos: draft.entradaCentavos });
  const entries = [
    ['Validade', draft.validade && formatDateBR(draft.validade)],
    ['Colaborador', first && [first.nome, others.length > 0 && `+${others.length}`].filter(Boolean).join(' ')],
    ['Pagamento', payment],
    ['Veículo', [draft.veiculo_nome, draft.veiculo_cor, draft.veiculo_placa].filter(Boolean).join(', ')],
  ] as const;
  return entries.flatMap(([label, value]) => (value ? [[label, value] as const] : []));
}

function ReviewedLines({ itens }: { itens: readonly LinhaItemOrcamento[] }) {
  if (useMobileViewport()) {
    return (
      <ul className="divide-y divide-line">
        {itens.map((line) => (
          <li key={line.id} className="py-2">
            <p className="font-medium wrap-anywhere">{line.descricao}</p>
            <p className="flex justify-between">
              <span className="money text-ink-muted">
                {formatTrimmedDecimal(line.quantidade)} × {formatCentavos(toCentavos(line.precoUnitario))}
              </span>
              <span className="money font-semibold">{formatCentavos(lineAmounts(line).total)}</span>
            </p>
          </li>
        ))}
      </ul>
    );
  }
  return (
    <Table className="shadow-none">
      <TableHead>
        <HeadCell>Descrição</HeadCell>
        <HeadCell align="right">Qtd</HeadCell>
        <HeadCell align="right">Unit.</HeadCell>
        <HeadCell align="right">Total</HeadCell>
      </TableHead>
      <tbody>
        {itens.map((line) => (
          <TableRow key={line.id}>
            <Cell className="py-2 font-medium text-ink wrap-anywhere">{line.descricao}</Cell>
            <Cell align="right">{formatTrimmedDecimal(line.quantidade)}</Cell>
            <Cell align="right">
              <Amount centavos={toCentavos(line.precoUnitario)} />
            </Cell>
            <Cell align="right" className="font-semibold text-ink">
              <Amount centavos={lineAmounts(line).total} />
            </Cell>
          </TableRow>
        ))}
      </tbody>
    </Table>
  );
}

function Totals({ lines: { totals, descontoGeral } }: { lines: QuoteLines }) {
  const { tipo, valor } = descontoGeral;
  const percentage = tipo === 'percentual' && valor !== null ? ` (${valor.toFixed(1)}%)` : '';
  return (
    <dl className="sticky -bottom-4 -mb-3 grid grid-cols-[1fr_auto] items-baseline gap-x-8 gap-y-1 border-t border-line bg-surface py-3 text-right">
      {totals.descontosItens > 0 && (
        <>
          <dt className="text-ink-muted">Descontos por item</dt>
          <dd className="money">- {formatCentavos(totals.descontosItens)}</dd>
        </>
      )}
      {totals.descontoGeral > 0 && (
        <>
          <dt className="text-ink-muted">Desconto geral{percentage}</dt>
          <dd className="money">- {formatCentavos(totals.descontoGeral)}</dd>
        </>
      )}
      <dt className="font-medium">Total</dt>
      <dd className="money text-total font-semibold">{formatCentavos(totals.total)}</dd>
    </dl>
  );
}
