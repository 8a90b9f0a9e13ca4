/*
 * Lays out what one member can be paid now, section by section: services, products, extras,
 * packages, advances and the passed-on fee. The lines come from `account` and the sums from
 * `payment`, which arrives already worked out, so nothing is added up here. Ticking goes out
 * through `ticks`, and new sums have to come back in as a new `payment`. Sections with lines open
 * and close, while packages and the fee are single fixed rows.
 */
import { FileText, Package, Percent, Ticket, WandSparkles } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCentavos, formatCurrency, formatDecimal2 } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import type { ComissaoExtra } from '../comissao-record.ts';
import { FoldSection } from '../fold-section.tsx';
import { formatMomentDay } from '../payment-dates.ts';
import { StaffHeading } from '../staff-heading.tsx';
import { AdvancesSection } from './advances-section.tsx';
import type { CommissionAccount, CommissionPayment, PaidMember } from './commission-payment.ts';
import { PayableSection, type Ticks } from './payable-section.tsx';

/**
 * Mixes two units: the sums in `payment` are in centavos, `pacotes` in reais, and each needs its
 * own formatter.
 */
interface ItemPaymentProps {
  colaborador: PaidMember;
  /**
   * Supplies the lines to show, including those that are not ticked.
   */
  account: CommissionAccount;
  /**
   * Supplies the sums. It has to belong to the same account and the same ticks as the other props,
   * or the amounts would not match the lines beneath them.
   */
  payment: CommissionPayment;
  /** In reais. */
  pacotes: number;
  /**
   * Extends the plain ticks with a call that sets many ids at once, for the two buttons in the
   * heading; the sections use just `has` and `toggle`.
   */
  ticks: Ticks & { setAll: (ids: readonly string[], isTicked: boolean) => void };
}

/** What a member earned line by line. */
export function ItemPayment({ colaborador, account, payment, pacotes, ticks }: ItemPaymentProps) {
  // Services and products alone. The buttons therefore pass no advances and no extras, and
  // advances have to be ticked in their own section. As a function, it builds the list on a click
  // and not on each render.
  const ids = () => [...account.servicos, ...account.produtos].map(({ id }) => id);
  // The total is `payment.liquido`; the package amount is displayed with its "Em breve" badge and
  // is not added to it here. Extras appear only when there are some, whereas services and products
  // keep their section even when empty. The fee row needs a fee above zero: 350 centavos are shown
  // with a minus in front.
  return (
    <>
      <StaffHeading
        nome={colaborador.nome}
        foto={colaborador.foto}
        aside={
          <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1">
            <Button onClick={() => ticks.setAll(ids(), false)}>Desmarcar todos</Button>
            <Button onClick={() => ticks.setAll(ids(), true)}>Marcar todos</Button>
          </div>
        }
      >
        <p>Período para pagamento: Acumulado até hoje</p>
        <p className="font-semibold text-ink">
          Total de comissões a pagar: <span className="money text-success-ink">{formatCentavos(payment.liquido)}</span>
        </p>
      </StaffHeading>
      <PayableSection
        kind="servico"
        icon={<WandSparkles />}
        items={account.servicos}
        centavos={payment.servicos}
        ticks={ticks}
      />
      <PayableSection
        kind="produto"
        icon={<Package />}
        items={account.produtos}
        centavos={payment.produtos}
        ticks={ticks}
      />
      {account.extras.length > 0 && <ExtrasSection extras={account.extras} centavos={payment.extras} />}
      <FixedRow icon={<Ticket />} title="Comissões de pacotes" amount={formatCurrency(pacotes)} isUpcoming />
      <AdvancesSection vales={account.vales} payment={payment} ticks={ticks} />
      {payment.taxa > 0 && (
        <FixedRow
          icon={<Percent />}
          title="Repasse de taxa de pagamento"
          amount={`- ${formatCentavos(payment.taxa)}`}
        />
      )}
    </>
  );
}

/**
 * Takes no ticks, because these lines can't be left out of a payment. The sum is handed in as
 * centavos, while each line's own `valor` is in reais and formatted as such.
 */
function ExtrasSection({ extras, centavos }: { extras: readonly ComissaoExtra[]; centavos: number }) {
  return (
    <FoldSection icon={<FileText />} title="Comissão extra (orçamentos)" amount={formatCentavos(centavos)}>
      <p className="pb-2 text-ink-muted">
        Comissão cheia por ser colaborador adicional vinculado — sempre incluída no pagamento.
      </p>
      <ul className="divide-y divide-line rounded-control bg-surface px-4 shadow-card">
        {extras.map(({ id, descricao, data, percentual, valor }) => (
          <li key={id} className="flex items-center justify-between gap-3 py-2.5">
            <span className="min-w-0">
              <span className="block truncate font-medium">{descricao}</span>
              <span className="text-xs text-ink-muted">
                {formatMomentDay(data)} · {formatTrimmedDecimal(percentual)}%
              </span>
            </span>
            <span className="money font-semibold">R$ {formatDecimal2(valor)}</span>
          </li>
        ))}
      </ul>
    </FoldSection>
  );
}

/**
 * `amount` is finished text, since the callers start from different units and one of them puts a
 * minus in front.
 */
interface FixedRowProps {
  icon: ReactNode;
  title: string;
  amount: string;
  /**
   * Adds the "Em breve" badge and changes nothing about the amount.
   */
  isUpcoming?: boolean;
}

/** Beside the sections that open, one that has no lines. */
function FixedRow({ icon, title, amount, isUpcoming = false }: FixedRowProps) {
  return (
    <p className="flex min-h-14 items-center gap-3 rounded-card bg-canvas py-1.5 pr-11 pl-4 [&>svg]:size-5 [&>svg]:text-ink-muted">
      {icon}
      <span className="flex flex-1 flex-wrap items-center gap-x-2 font-semibold">
        {title}
        {isUpcoming && <Badge>Em breve</Badge>}
      </span>
      <span className="money text-base font-semibold">{amount}</span>
    </p>
  );
}
