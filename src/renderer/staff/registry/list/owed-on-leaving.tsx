/*
 * Warns what stays unsettled when the members with the given ids are deleted: commissions not yet
 * paid to them and recurring bills in their name. Each half runs its own query and words its own
 * failure, so one can fail while the other still answers. The half about bills mounts only for a
 * user who may list payables, and without that permission this code never starts its query.
 */
import { useQuery } from '@tanstack/react-query';
import { todaySaoPaulo } from '../../../data/days.ts';
import { formatCentavos } from '../../../data/money.ts';
import { contasRecorrentesQuery } from '../../../payables/contas-recorrentes.ts';
import { usePermissions } from '../../../shell/use-permissions.ts';
import { comissoesAPagarQuery } from '../../comissoes.ts';

/** In the question before members are deleted: what they have still to receive, and which salaries would go on. */
export function OwedOnLeaving({ ids }: { ids: readonly string[] }) {
  const { temPermissao } = usePermissions();
  return (
    <>
      <OpenCommissions ids={ids} />
      {temPermissao('contas_pagar:listar') && <RecurringSalaries ids={ids} />}
    </>
  );
}

function OpenCommissions({ ids }: { ids: readonly string[] }) {
  // The error is checked before the data, because a failed refetch can leave older data in place.
  const { data, isError } = useQuery(comissoesAPagarQuery());
  if (isError) return <p className="mt-2">Não foi possível verificar se há comissões a pagar.</p>;
  if (!data) return <p className="mt-2">Verificando comissões a pagar...</p>;
  // A negative total counts as zero, so it can't hide what another member is owed: 5000 and -2000
  // centavos give 5000, not 3000.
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

function RecurringSalaries({ ids }: { ids: readonly string[] }) {
  // The empty default keeps this part blank while the query loads.
  const { data = [], isError } = useQuery(contasRecorrentesQuery());
  if (isError) return <p className="mt-2">Não foi possível verificar se há salários recorrentes.</p>;
  const today = todaySaoPaulo();
  // A bill without an end date goes on, and one that ends today still counts.
  return data
    .filter(({ colaborador_id, fim_data }) => ids.includes(colaborador_id ?? '') && (!fim_data || fim_data >= today))
    .map(({ id, descricao }) => (
      <p key={id} className="mt-2 text-ink wrap-anywhere">
        A conta recorrente "{descricao}" continua até ser excluída em Contas a Pagar, Recorrentes.
      </p>
    ));
}
