import { formatCentavos } from '../../data/money.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import type { ValeColaborador } from '../comissao-record.ts';
import { formatReferenceDateBr } from '../payment-dates.ts';
import type { useOpenAdvances } from './use-open-advances.ts';

interface SalaryAdvancesProps {
  open: ReturnType<typeof useOpenAdvances>;
  /** Those that the salary takes off. */
  taken: readonly ValeColaborador[];
  onToggle: (id: string) => void;
}

/** The open advances of whoever gets a salary. */
export function SalaryAdvances({ open: { query, advances }, taken, onToggle }: SalaryAdvancesProps) {
  if (query.isError) return <FailedReadNotice query={query}>Não foi possível carregar os vales.</FailedReadNotice>;
  if (advances.length === 0) return null;
  return (
    <fieldset>
      <legend className="font-semibold">Vales a descontar</legend>
      {advances.map((vale) => (
        <Checkbox key={vale.id} checked={taken.includes(vale)} onCheckedChange={() => onToggle(vale.id)}>
          <span className="wrap-anywhere">
            {formatCentavos(vale.valor_centavos)} de {formatReferenceDateBr(vale.data_vale)}
            {vale.observacoes && ` - ${vale.observacoes}`}
          </span>
        </Checkbox>
      ))}
    </fieldset>
  );
}
