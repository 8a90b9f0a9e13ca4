/*
 * Builds the dialogs that list what stands behind the expense totals. Each exported list turns its
 * own rows into one common entry shape, and ExpenseList draws the header, the period total and
 * then the rows or an empty state. The total comes from the analysis and is not added up from the
 * entries. No open state is kept here: a list is open for as long as it is rendered, so onClose
 * has to make the parent stop rendering it.
 */
import { HandCoins, Receipt, Ticket, UserRound, Users } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { toAbsoluteAssetUrl } from '../../data/server-address.ts';
import { CachedImage } from '../../shell/cached-image.tsx';
import { userInitials } from '../../shell/sidebar/user-initials.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { AnaliseOperacional } from '../dashboard-record.ts';
import { dayText } from '../report-bar.tsx';
import { counted } from './analysis-texts.ts';

/**
 * Takes the type of one part straight from the analysis record, along with its undefined if the
 * record allows one, so the props follow any change there.
 */
type Part<Name extends keyof AnaliseOperacional> = AnaliseOperacional[Name];

/**
 * The amount of a bill is what was really paid, worked out from its charges and discount, while
 * the other lists show an amount that the row already carries.
 */
export function BillList({ contas, onClose }: { contas: Part<'contasPagas'>; onClose: () => void }) {
  return (
    <ExpenseList
      title="Contas Pagas no Período"
      description="Lista completa de todas as contas pagas no período selecionado"
      icon={<Receipt />}
      total={contas?.totalDespesas}
      empty="Nenhuma conta paga no período"
      onClose={onClose}
      entries={(contas?.detalhes ?? []).map((conta) => {
        const { valor, juros, multa, desconto, outros_encargos } = conta;
        // Charges are added in centavos and the discount comes off below, before the division by
        // 100. A bill of 100.00 with 2.50 interest, 1.00 fine and 3.50 discount gives 10000 + 250
        // + 100 - 350 = 10000, shown as 100.00.
        const paid = [valor, juros, multa, outros_encargos].reduce<number>((sum, reais) => sum + toCentavos(reais), 0);
        // Date.parse gives NaN for a missing or unreadable day; the detail then shows the category
        // alone.
        const isDated = !Number.isNaN(Date.parse(conta.data_pagamento));
        // An empty name falls back too, which ?? would let through.
        const category = conta.categoria_nome || 'Sem categoria';
        return {
          id: conta.id,
          face: <Receipt />,
          nome: conta.descricao || 'Sem descrição',
          // Two fixed spaces stand between the category and the day.
          detail: isDated ? `${category}\u00a0\u00a0pago em ${dayText(conta.data_pagamento)}` : category,
          valor: (paid - toCentavos(desconto)) / 100,
        };
      })}
    />
  );
}

/**
 * Initials stand in for a missing picture. A row without a name uses 'C', in line with the
 * 'Colaborador' that staffEntry puts as its name.
 */
export function SalaryList({ salarios, onClose }: { salarios: Part<'salarios'>; onClose: () => void }) {
  return (
    <ExpenseList
      title="Salários Pagos no Período"
      description="Lista completa de todos os salários pagos no período selecionado"
      icon={<Users />}
      total={salarios?.total}
      empty="Nenhum salário pago no período"
      onClose={onClose}
      entries={(salarios?.detalhes ?? []).map((paid) => ({
        ...staffEntry(paid, userInitials(paid.nome || 'C')),
        detail: 'salário pago',
        valor: paid.salario,
      }))}
    />
  );
}

/**
 * One row for each collaborator, with the sum paid and the number of items it covers. A person
 * icon and not initials stands in for the picture.
 */
export function CommissionList({ comissoes, onClose }: { comissoes: Part<'comissoes'>; onClose: () => void }) {
  return (
    <ExpenseList
      title="Comissões Pagas no Período"
      description="Total pago por colaborador via registro de comissões"
      icon={<HandCoins />}
      total={comissoes?.total}
      empty="Nenhuma comissão paga no período"
      onClose={onClose}
      entries={(comissoes?.detalhes ?? []).map((paid) => {
        // Stands alone as the detail when no last payment is known; otherwise the day of that
        // payment follows it.
        const items = counted(paid.quantidade_itens, 'item pago', 'itens pagos');
        return {
          ...staffEntry(paid, <UserRound />),
          detail: paid.ultimo_pagamento ? `${items} • último em ${formatDateBR(paid.ultimo_pagamento)}` : items,
          valor: paid.total_pago,
        };
      })}
    />
  );
}

/**
 * Vouchers come summed by collaborator, so the detail says how many make up the amount.
 */
export function VoucherList({ vales, onClose }: { vales: Part<'vales'>; onClose: () => void }) {
  return (
    <ExpenseList
      title="Vales Emitidos no Período"
      description="Total de vales por colaborador no período selecionado"
      icon={<Ticket />}
      total={vales?.total}
      empty="Nenhum vale emitido no período"
      onClose={onClose}
      entries={(vales?.detalhes ?? []).map((issued) => ({
        ...staffEntry(issued, userInitials(issued.nome || 'C')),
        detail: counted(issued.quantidade, 'vale emitido', 'vales emitidos'),
        valor: issued.total_vales,
      }))}
    />
  );
}

/**
 * The shared half of an entry; callers spread it and add detail and valor. A null or empty picture
 * path skips toAbsoluteAssetUrl, and the fallback goes to CachedImage either way. The alt text is
 * empty because the name stands right beside the picture.
 */
function staffEntry(member: { id: string; nome: string; url_imagem_perfil: string | null }, fallback: ReactNode) {
  const { id, nome, url_imagem_perfil } = member;
  const url = url_imagem_perfil && toAbsoluteAssetUrl(url_imagem_perfil);
  const face = <CachedImage url={url} alt="" className="size-full object-cover" fallback={fallback} />;
  return { id, nome: nome || 'Colaborador', face };
}

interface ExpenseListProps {
  title: string;
  description: string;
  icon: ReactNode;
  total: number | undefined;
  empty: string;
  /**
   * The id becomes the React key of the row, and valor is in reais.
   */
  entries: { id: string; face: ReactNode; nome: string; detail: string; valor: number }[];
  onClose: () => void;
}

/**
 * The dialog is given a constant open, so the change it reports can only be a close and onClose
 * serves as the handler. The tabIndex lets the keyboard reach and scroll a long list.
 */
function ExpenseList({ title, description, icon, total, empty, entries, onClose }: ExpenseListProps) {
  return (
    <Dialog open onOpenChange={onClose}>
      <DialogHeader icon={icon} title={title} subtitle={description} />
      <p className="flex items-baseline justify-between gap-4 bg-canvas px-5 py-3">
        Total do período
        <span className="money text-lg font-semibold">{formatCurrency(total)}</span>
      </p>
      <DialogBody tabIndex={0} className="py-2">
        {entries.length === 0 ? (
          <EmptyState icon={icon} title={empty} />
        ) : (
          <ul className="divide-y divide-line">
            {entries.map(({ id, face, nome, detail, valor }) => (
              <li key={id} className="flex items-center gap-3 py-2.5">
                <span className="flex size-10 shrink-0 items-center justify-center overflow-hidden rounded-full bg-sunken text-xs font-semibold text-ink-muted [&>svg]:size-5">
                  {face}
                </span>
                <span className="min-w-0 flex-1">
                  <span className="block truncate font-medium" title={nome}>
                    {nome}
                  </span>
                  <span className="text-xs text-ink-muted">{detail}</span>
                </span>
                <span className="money font-semibold">{formatCurrency(valor)}</span>
              </li>
            ))}
          </ul>
        )}
      </DialogBody>
    </Dialog>
  );
}
