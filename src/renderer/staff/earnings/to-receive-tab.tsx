/*
 * Shows what a member still has to receive: a card with the total, then foldable sections for
 * salary, commissions and advances. Section totals come ready in centavos from `figures`, while
 * rows carry their own amounts in reais, hence the two formatting functions. Each table is given
 * two renderings of a row, as columns and as a card, so a field meant for both has to be added
 * twice. Only the salary rows can be opened.
 */
import { Banknote, Package, ReceiptText, WandSparkles } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { Card } from '../../shell/ui/card.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { FoldSection } from '../fold-section.tsx';
import { LineTable } from '../line-table.tsx';
import { formatReferenceDateBr } from '../payment-dates.ts';
import type { pendingFigures } from './earnings-figures.ts';
import { EarningsRow } from './earnings-row.tsx';
import type { ComissaoPendente, MeusRecebimentos, SalarioPendente, ValePendente } from './recebimento-record.ts';

interface ToReceiveTabProps {
  pendentes: MeusRecebimentos['pendentes'];
  /**
   * Has to be worked out from the same `pendentes`, or totals and rows would disagree. The type
   * follows the result of `pendingFigures`, so renaming a figure there shows up here when
   * compiling.
   */
  figures: ReturnType<typeof pendingFigures>;
  onOpenSalary: (salario: SalarioPendente) => void;
}

/**
 * The salary table depends on the sum and not on the number of rows: a list whose amounts are all
 * 0 gives the empty state. Advances pass two tests, as the section needs at least one row and its
 * table needs a sum above zero.
 */
export function ToReceiveTab({ pendentes, figures, onOpenSalary }: ToReceiveTabProps) {
  const { salarios, comissoes_servicos, comissoes_produtos, vales } = pendentes;
  return (
    <>
      <Summary figures={figures} />
      <FoldSection
        isCard
        icon={<Banknote />}
        title="Salário"
        description="Parcelas e vencimentos de salário ainda não pagos."
        amount={formatCentavos(figures.salarios)}
      >
        {figures.salarios > 0 ? (
          <LineTable
            rows={salarios}
            widths="grid-cols-[minmax(0,1fr)_8rem_8rem_8rem]"
            columns={salaryColumns}
            card={({ descricao, vencimento, status, valor }) => (
              <EarningsRow
                title={descricao}
                subtitle={`Vencimento em ${formatReferenceDateBr(vencimento)}`}
                note={status}
                value={formatCurrency(valor)}
                accent="neutral"
                opens
              />
            )}
            onRowClick={onOpenSalary}
          />
        ) : (
          <EmptyState
            icon={<Banknote />}
            title="Sem salário pendente"
            description="Não há salário em aberto para este colaborador."
          />
        )}
      </FoldSection>
      <PendingCommissionSection
        icon={<WandSparkles />}
        title="Comissões de serviços"
        rows={comissoes_servicos}
        centavos={figures.servicos}
      />
      <PendingCommissionSection
        icon={<Package />}
        title="Comissões de produtos"
        rows={comissoes_produtos}
        centavos={figures.produtos}
      />
      {vales.length > 0 && <AdvancesSection vales={vales} centavos={figures.vales} />}
    </>
  );
}

/**
 * The advances are already taken off `aReceber`, and the parts beneath explain it, each left out
 * when it is not above zero. Salary of 1500, services of 200, products of 50 and advances of 100
 * reais give a total of 1650. The minus is written out because `vales` is a positive sum.
 */
function Summary({ figures }: Pick<ToReceiveTabProps, 'figures'>) {
  const { aReceber, salarios, servicos, produtos, vales } = figures;
  return (
    <Card>
      <h2 className="text-ink-muted">Valores a receber</h2>
      <p className="money text-total font-semibold">{formatCentavos(aReceber)}</p>
      <p className="flex flex-wrap gap-x-4 gap-y-1 text-ink-muted tabular-nums">
        {salarios > 0 && <span>Salário: {formatCentavos(salarios)}</span>}
        {servicos > 0 && <span>Serviços: {formatCentavos(servicos)}</span>}
        {produtos > 0 && <span>Produtos: {formatCentavos(produtos)}</span>}
        {vales > 0 && <span className="text-danger-ink">Vales: -{formatCentavos(vales)}</span>}
      </p>
    </Card>
  );
}

interface PendingCommissionSectionProps {
  /**
   * Used twice, in the heading and in the empty state.
   */
  icon: ReactNode;
  title: string;
  rows: readonly ComissaoPendente[];
  /**
   * The sum of `rows`, worked out beforehand; the section displays it without adding up the rows
   * again.
   */
  centavos: number;
}

/**
 * Serves services and products alike. The empty state builds its title from the heading, so
 * 'Comissões de produtos' becomes 'Sem comissões de produtos', and a new title has to read well
 * after 'Sem'. Here the number of rows decides between table and empty state, not the sum.
 */
function PendingCommissionSection({ icon, title, rows, centavos }: PendingCommissionSectionProps) {
  return (
    <FoldSection
      isCard
      icon={icon}
      title={title}
      description={`${rows.length} lançamento(s) pendente(s).`}
      amount={formatCentavos(centavos)}
    >
      {rows.length > 0 ? (
        <LineTable
          rows={rows}
          widths="grid-cols-[minmax(0,3fr)_minmax(0,2fr)_6rem_7rem]"
          columns={commissionColumns}
          card={({ item_nome, cliente_nome, data_referencia, valor }) => (
            <EarningsRow
              title={item_nome}
              subtitle={cliente_nome}
              note={formatReferenceDateBr(data_referencia)}
              value={formatCurrency(valor)}
            />
          )}
        />
      ) : (
        <EmptyState
          icon={icon}
          title={`Sem ${title.toLowerCase()}`}
          description="Nenhuma comissão pendente encontrada."
        />
      )}
    </FoldSection>
  );
}

/**
 * The heading gives the sum without a sign, whereas each row puts a minus before its amount. The
 * card says 'Vale ativo' for every advance; the `status` from the server appears only in the table
 * column.
 */
function AdvancesSection({ vales, centavos }: { vales: readonly ValePendente[]; centavos: number }) {
  return (
    <FoldSection
      isCard
      icon={<ReceiptText />}
      title="Vales ativos"
      description="Vales que ainda serão descontados dos próximos recebimentos."
      amount={<span className="text-danger-ink">{formatCentavos(centavos)}</span>}
    >
      {centavos > 0 ? (
        <LineTable
          rows={vales}
          widths="grid-cols-[minmax(0,1fr)_8rem_8rem_8rem]"
          columns={advanceColumns}
          card={({ observacoes, data_vale, valor }) => (
            <EarningsRow
              title={observacoes || 'Vale'}
              subtitle="Vale ativo"
              note={formatReferenceDateBr(data_vale)}
              value={`-${formatCurrency(valor)}`}
              accent="warning"
            />
          )}
        />
      ) : (
        <EmptyState icon={<ReceiptText />} title="Sem vales ativos" description="Não há vales ativos para descontar." />
      )}
    </FoldSection>
  );
}

/**
 * Defined once at module level, so every render passes the same array, and read only while
 * rendering, so it can stand below the components. Its four columns match the four widths given to
 * the table; a fifth would need a width as well.
 */
const salaryColumns = [
  { title: 'Descrição', isName: true, cell: ({ descricao }: SalarioPendente) => descricao },
  { title: 'Vencimento', cell: ({ vencimento }: SalarioPendente) => formatReferenceDateBr(vencimento) },
  { title: 'Status', cell: ({ status }: SalarioPendente) => status },
  { title: 'Valor', isAmount: true, cell: ({ valor }: SalarioPendente) => formatCurrency(valor) },
];

/**
 * A commission without a client shows a dash here, while the card drops that line, because
 * `EarningsRow` leaves out an empty subtitle.
 */
const commissionColumns = [
  { title: 'Descrição', isName: true, cell: ({ item_nome }: ComissaoPendente) => item_nome },
  { title: 'Cliente', cell: ({ cliente_nome }: ComissaoPendente) => cliente_nome || '-' },
  { title: 'Data', cell: ({ data_referencia }: ComissaoPendente) => formatReferenceDateBr(data_referencia) },
  { title: 'Valor', isAmount: true, cell: ({ valor }: ComissaoPendente) => formatCurrency(valor) },
];

/**
 * The minus is put before the formatted text and `valor` itself is left as it is, since
 * `pendingFigures` does the subtracting. An advance without a note reads '-' here but 'Vale' on
 * the card, where it serves as the title.
 */
const advanceColumns = [
  { title: 'Descrição', isName: true, cell: ({ observacoes }: ValePendente) => observacoes || '-' },
  { title: 'Data', cell: ({ data_vale }: ValePendente) => formatReferenceDateBr(data_vale) },
  { title: 'Status', cell: ({ status }: ValePendente) => status },
  { title: 'Valor', isAmount: true, cell: ({ valor }: ValePendente) => `-${formatCurrency(valor)}` },
];
