import { FileText, Plus, Sheet, Trash } from 'lucide-react';
import { refusalMessage } from '../../data/api-error.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { formatCentavos } from '../../data/money.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { DaySwitcher } from '../../shell/ui/fields/day-switcher.tsx';
import { FilterSelect } from '../../shell/ui/fields/filter-select.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Colaborador } from '../colaborador-record.ts';
import type { ValeColaborador } from '../comissao-record.ts';
import { excluirValeColaborador } from '../comissoes.ts';
import { formatReferenceDateBr } from '../payment-dates.ts';
import { advancesCsv, buildAdvancesHtml } from './advances-export.ts';
import { downloadCsv } from './csv-file.ts';
import { type PagedList, PaymentList, PaymentRow } from './payment-list.tsx';
import { refreshAfterAdvance } from './refresh-after-advance.ts';
import { savePdf } from './save-pdf.ts';

export interface AdvancesFilter {
  /** Empty for all. */
  colaboradorId: string;
  /** yyyy-mm-dd; empty for every day. */
  day: string;
}

interface AdvancesTabProps {
  list: PagedList<ValeColaborador>;
  /** Those of all pages; undefined until they have been read. */
  all: readonly ValeColaborador[] | undefined;
  staff: readonly Colaborador[];
  filter: AdvancesFilter;
  onFilterChange: (filter: AdvancesFilter) => void;
  onIssue: () => void;
}

export function AdvancesTab({ list, all, staff, filter, onFilterChange, onIssue }: AdvancesTabProps) {
  const deleteRows = useDeletion<ValeColaborador>({
    remove: ({ id }) => excluirValeColaborador(id),
    refresh: refreshAfterAdvance,
  });

  function remove(vale: ValeColaborador) {
    void deleteRows([vale], {
      success: ['Vale excluído', `Vale de ${vale.colaborador_nome} foi removido.`],
      failure: ({ error }) => toast.error('Erro ao excluir', refusalMessage(error, 'Não foi possível excluir o vale.')),
    });
  }

  return (
    <>
      <div className="mb-4 flex flex-wrap items-center gap-2">
        <FilterSelect
          label="Colaborador"
          className="md:w-64"
          options={[{ value: '', label: 'Todos' }, ...staff.map(({ id, nome }) => ({ value: id, label: nome }))]}
          value={filter.colaboradorId}
          onValueChange={(colaboradorId) => onFilterChange({ ...filter, colaboradorId })}
        />
        <DaySwitcher
          label="Data"
          emptyText="Data"
          canClear
          value={filter.day}
          onValueChange={(day) => onFilterChange({ ...filter, day: day || todaySaoPaulo() })}
        />
        <div className="flex gap-2 max-sm:w-full max-sm:*:flex-1 md:ml-auto">
          <Button variant="primary" icon={<Plus />} onClick={onIssue}>
            Emitir vale
          </Button>
          <Button
            icon={<FileText />}
            disabled={!all}
            onClick={() => all && savePdf(buildAdvancesHtml(all), 'vales-colaboradores.pdf')}
          >
            PDF
          </Button>
          <Button
            icon={<Sheet />}
            disabled={!all}
            onClick={() => all && downloadCsv('vales-colaboradores-', advancesCsv(all))}
          >
            Excel
          </Button>
        </div>
      </div>
      <PaymentList title="Vales emitidos" list={list} emptyText="Nenhum vale encontrado">
        {(vale) => <AdvanceRow key={vale.id} vale={vale} onDelete={() => remove(vale)} />}
      </PaymentList>
    </>
  );
}

function AdvanceRow({ vale, onDelete }: { vale: ValeColaborador; onDelete: () => void }) {
  const { colaborador_nome, url_imagem_perfil, valor_centavos, observacoes, data_vale, status } = vale;
  return (
    <PaymentRow
      nome={colaborador_nome}
      foto={url_imagem_perfil}
      amount={formatCentavos(valor_centavos)}
      actions={
        <>
          {status === 'ativo' && (
            <ConfirmDialog
              trigger={
                <Button variant="danger-outline" icon={<Trash />}>
                  Excluir
                </Button>
              }
              variant="destructive"
              title="Excluir vale"
              description={
                <>
                  <p>
                    Deseja excluir o vale de <b>{colaborador_nome}</b>?
                  </p>
                  <p>Essa ação remove o vale da listagem.</p>
                </>
              }
              confirmText="Confirmar exclusão"
              cancelText="Voltar"
              onConfirm={onDelete}
            />
          )}
          {status === 'descontado' && <Badge>Já descontado</Badge>}
        </>
      }
    >
      <span>{formatReferenceDateBr(data_vale)}</span>
      {observacoes && <span className="wrap-anywhere">Obs: {observacoes}</span>}
    </PaymentRow>
  );
}
