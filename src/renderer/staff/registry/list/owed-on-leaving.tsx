import { useQuery } from '@tanstack/react-query';
import { formatCentavos } from '../../../data/money.ts';
import { comissoesAPagarQuery } from '../../comissoes.ts';

/** In the question before members are deleted: what they have still to receive. */
export function OwedOnLeaving({ ids }: { ids: readonly string[] }) {
  const { data, isError } = useQuery(comissoesAPagarQuery());
  if (isError) return <p className="mt-2">Não foi possível verificar se há comissões a pagar.</p>;
  if (!data) return <p className="mt-2">Verificando comissões a pagar...</p>;
  const owed = data
    .filter(({ colaborador_id }) => ids.includes(colaborador_id))
    .reduce((sum, { total_comissao_centavos }) => sum + Math.max(0, total_comissao_centavos), 0);
  if (owed === 0) return null;
  return (
    <p className="mt-2 text-ink">
      Ainda há <b className="money font-semibold">{formatCentavos(owed)}</b> de comissões a pagar. O valor continua em
      Pagamentos até ser pago.
    </p>
  );
}
