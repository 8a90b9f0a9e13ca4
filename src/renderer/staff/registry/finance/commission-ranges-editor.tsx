import { useQuery } from '@tanstack/react-query';
import { LoaderCircle, Pencil, Plus, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useInstantSwitches } from '../../../shell/form/use-instant-switches.ts';
import { ActionIconButton } from '../../../shell/page/action.tsx';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { useDeletion } from '../../../shell/page/use-deletion.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { FaixaComissao } from '../../comissao-record.ts';
import { atualizarFaixaComissao, comissoesKey, faixasComissaoQuery, removerFaixaComissao } from '../../comissoes.ts';
import { CommissionRangeSheet } from './commission-range-sheet.tsx';

export type RangesContext = 'vendas' | 'faturamento_total';

interface CommissionRangesEditorProps {
  colaboradorId: string;
  /** What is measured against the limits: the member's sales, or all that the company sells. */
  context?: RangesContext;
}

/** A member's commission ranges, each change of which is stored at once. */
export function CommissionRangesEditor({ colaboradorId, context = 'vendas' }: CommissionRangesEditorProps) {
  const rangesQuery = faixasComissaoQuery(colaboradorId);
  const ranges = useQuery(rangesQuery);
  const [editing, setEditing] = useState<{ faixa?: FaixaComissao } | null>(null);
  const switches = useInstantSwitches();
  const refresh = () =>
    Promise.all([
      queryClient.invalidateQueries(rangesQuery),
      // What the member has to receive follows the ranges.
      queryClient.invalidateQueries({ queryKey: comissoesKey }),
    ]);
  const deleteRanges = useDeletion<FaixaComissao>({
    remove: ({ id }) => removerFaixaComissao(colaboradorId, id),
    refresh,
  });

  async function setActive(id: string, ativo: boolean) {
    await atualizarFaixaComissao(colaboradorId, id, { ativo });
    queryClient.setQueryData(rangesQuery.queryKey, (stored) =>
      stored?.map((faixa) => (faixa.id === id ? { ...faixa, ativo } : faixa)),
    );
  }

  if (ranges.isPending) {
    return (
      <p role="status" className="flex items-center gap-2 text-ink-muted">
        <LoaderCircle className="size-4 animate-spin" />
        Carregando faixas...
      </p>
    );
  }
  if (!ranges.data) {
    return (
      <ErrorState
        title="Erro ao carregar"
        description={refusalMessage(ranges.error, 'Não foi possível carregar as faixas de comissão.')}
        onRetry={() => ranges.refetch()}
        retrying={ranges.isFetching}
      />
    );
  }
  const texts = contextTexts[context];
  return (
    <section aria-label={texts.title} className="space-y-2">
      <div className="flex flex-wrap items-center justify-between gap-2">
        <h4 className="font-medium">{texts.title}</h4>
        <Button icon={<Plus />} onClick={() => setEditing({})}>
          Nova faixa
        </Button>
      </div>
      <ListStates
        rows={ranges.data}
        query={ranges}
        skeleton={null}
        empty={<p className="py-2 text-ink-muted">{texts.empty}</p>}
      >
        {(shown) => (
          <ul className="divide-y divide-line rounded-card bg-surface px-4">
            {shown.map((faixa) => (
              <li key={faixa.id} className="flex min-h-12 items-center gap-2 py-1">
                <span className="min-w-0 flex-1 tabular-nums">{rangeText(faixa)}</span>
                <Switch
                  aria-label="Faixa ativa"
                  checked={switches.position(faixa.id, faixa.ativo)}
                  onCheckedChange={(ativo) =>
                    switches.turn(faixa.id, ativo, {
                      write: () => setActive(faixa.id, ativo),
                      failure: (error) =>
                        toast.error('Erro ao atualizar', refusalMessage(error, 'Não foi possível atualizar a faixa.')),
                      refresh: [comissoesKey],
                    })
                  }
                />
                <ActionIconButton action={{ label: 'Editar faixa', icon: Pencil, run: () => setEditing({ faixa }) }} />
                <ActionIconButton
                  action={{
                    label: 'Excluir faixa',
                    icon: Trash2,
                    danger: true,
                    confirm: {
                      title: 'Excluir esta faixa?',
                      description:
                        'Essa ação não pode ser desfeita. Comissões já calculadas com essa faixa não são afetadas.',
                      confirmText: 'Excluir',
                    },
                    run: () =>
                      deleteRanges([faixa], {
                        success: 'Faixa excluída',
                        failure: ({ error }) =>
                          toast.error('Não foi possível excluir', refusalMessage(error, 'Tente novamente.')),
                      }),
                  }}
                />
              </li>
            ))}
          </ul>
        )}
      </ListStates>
      {editing && (
        <CommissionRangeSheet
          colaboradorId={colaboradorId}
          faixa={editing.faixa}
          example={texts.example}
          refresh={refresh}
          onClose={() => setEditing(null)}
        />
      )}
    </section>
  );
}

function rangeText({ valor_limite_centavos, percentual }: FaixaComissao): string {
  const limit = valor_limite_centavos === null ? 'Sem limite' : `Até ${formatCentavos(valor_limite_centavos)}`;
  return `${limit} — ${Number(percentual).toFixed(2)}%`;
}

const contextTexts: Record<RangesContext, { title: string; empty: string; example: string }> = {
  vendas: {
    title: 'Faixas de comissão deste colaborador',
    empty: 'Nenhuma faixa cadastrada — sem faixa, a comissão fica em 0%.',
    example: 'até R$30.000,00 = 0,4%',
  },
  faturamento_total: {
    title: 'Faixas por faturamento total da empresa',
    empty: 'Nenhuma faixa cadastrada — usa o percentual fixo configurado acima.',
    example: 'faturamento da empresa até R$300.000,00 = 0,4%',
  },
};
