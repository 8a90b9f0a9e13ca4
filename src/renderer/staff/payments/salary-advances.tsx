import { useQuery } from '@tanstack/react-query';
import { formatCentavos } from '../../data/money.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { ValeColaborador } from '../comissao-record.ts';
import { valesQuery } from '../comissoes.ts';
import { formatReferenceDateBr } from '../payment-dates.ts';

interface SalaryAdvancesProps {
  colaboradorId: string;
  /** Those that the salary takes off. */
  taken: readonly ValeColaborador[];
  onChange: (taken: ValeColaborador[]) => void;
}

/** The open advances of whoever gets a salary. */
export function SalaryAdvances({ colaboradorId, taken, onChange }: SalaryAdvancesProps) {
  const { temPermissao } = usePermissions();
  const vales = useQuery({
    ...valesQuery({ colaborador_id: colaboradorId }),
    enabled: temPermissao('colaboradores:listar'),
  });
  const open = vales.data?.filter(({ status }) => status === 'ativo') ?? [];
  if (vales.isError) return <FailedReadNotice query={vales}>Não foi possível carregar os vales.</FailedReadNotice>;
  if (open.length === 0) return null;
  return (
    <fieldset>
      <legend className="font-semibold">Vales a descontar</legend>
      {open.map((vale) => (
        <Checkbox
          key={vale.id}
          checked={taken.some(({ id }) => id === vale.id)}
          onCheckedChange={(isTaken) => onChange(isTaken ? [...taken, vale] : taken.filter(({ id }) => id !== vale.id))}
        >
          <span className="wrap-anywhere">
            {formatCentavos(vale.valor_centavos)} de {formatReferenceDateBr(vale.data_vale)}
            {vale.observacoes && ` - ${vale.observacoes}`}
          </span>
        </Checkbox>
      ))}
    </fieldset>
  );
}
