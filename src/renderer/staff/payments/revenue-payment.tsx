import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { formatMomentDay } from '../payment-dates.ts';
import { StaffHeading } from '../staff-heading.tsx';
import type { CommissionAccount, CommissionPayment, PaidMember } from './commission-payment.ts';
import type { Ticks } from './payable-section.tsx';

interface RevenuePaymentProps {
  colaborador: PaidMember;
  account: CommissionAccount;
  payment: CommissionPayment;
  ticks: Ticks;
}

/** A share of all that the company has sold since the member's last payment. */
export function RevenuePayment({ colaborador, account, payment, ticks }: RevenuePaymentProps) {
  const { faturamento, extras, vales } = account;
  const since = faturamento?.data_inicio ? formatMomentDay(faturamento.data_inicio) : 'sempre';
  return (
    <>
      <StaffHeading nome={colaborador.nome} foto={colaborador.foto}>
        Comissão sobre faturamento total da empresa
      </StaffHeading>
      <FactList>
        <Fact label={`Faturamento da empresa desde ${since}:`}>
          {formatCentavos(faturamento?.faturamento_total_centavos ?? 0)}
        </Fact>
        <Fact label="Percentual:">{formatTrimmedDecimal(faturamento?.percentual)}%</Fact>
        {payment.extras > 0 && (
          <Fact
            label={`Comissão extra (${extras.length} ${extras.length === 1 ? 'orçamento' : 'orçamentos'} como colaborador adicional):`}
          >
            {formatCentavos(payment.extras)}
          </Fact>
        )}
        <Fact label="Comissão:">{formatCentavos(payment.bruto)}</Fact>
        {payment.desconto > 0 && (
          <Fact label="(-) Desconto de vales:" className="text-danger-ink">
            {formatCentavos(payment.desconto)}
          </Fact>
        )}
        <Fact label="Valor líquido:" highlight>
          {formatCentavos(payment.liquido)}
        </Fact>
      </FactList>
      {vales.length > 0 && (
        <section className="rounded-card bg-canvas px-4 py-2.5">
          <h3 className="font-semibold">Vales a descontar</h3>
          {vales.map(({ id, valor_centavos, observacoes }) => (
            <Checkbox key={id} data-row checked={ticks.has(id)} onCheckedChange={() => ticks.toggle(id)}>
              <span className="wrap-anywhere">
                {formatCentavos(valor_centavos)}
                {observacoes && ` - ${observacoes}`}
              </span>
            </Checkbox>
          ))}
        </section>
      )}
    </>
  );
}
