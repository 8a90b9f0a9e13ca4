import { type QueryKey, type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { Wallet } from 'lucide-react';
import { useState } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { usePagedRows } from '../../shell/page/paging.ts';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { useShownDay } from '../../shell/use-shown-day.ts';
import { colaboradoresQuery } from '../colaboradores.ts';
import type { ValeColaborador } from '../comissao-record.ts';
import { comissoesAPagarQuery, comissoesPagasQuery, type ValesFilter, valesQuery } from '../comissoes.ts';
import { StaffPickerModal } from '../staff-picker-modal.tsx';
import { type AdvancesFilter, AdvancesTab } from './advances-tab.tsx';
import { type AdvanceValues, emptyAdvance, IssueAdvanceForm } from './issue-advance-form.tsx';
import { PaidTab } from './paid-tab.tsx';
import { ToPayTab } from './to-pay-tab.tsx';

interface StaffPaymentsModalProps {
  isOpen: boolean;
  onClose: () => void;
}

/** What the business owes its staff, and what it has paid them. Left mounted, it keeps its filters, pages and drafts. */
export function StaffPaymentsModal({ isOpen, onClose }: StaffPaymentsModalProps) {
  const isMobile = useMobileViewport();
  const [day, setDay] = useShownDay();
  const [colaboradorId, setColaboradorId] = useState('');
  const filter = { colaboradorId, day };
  const toPay = usePagedList(comissoesAPagarQuery(), isOpen);
  const paid = usePagedList(comissoesPagasQuery(), isOpen);
  const advances = usePagedList(valesQuery(asked(filter)), isOpen, filter);
  const staff = useQuery({ ...colaboradoresQuery(), enabled: isOpen }).data ?? [];

  const [step, setStep] = useState<'picking' | 'issuing' | null>(null);
  const [memberId, setMemberId] = useState('');
  const [draft, setDraft] = useState(emptyAdvance);
  const [draftDay, setDraftDay] = useShownDay();

  function keepDraft(typed: AdvanceValues) {
    setDraft(typed);
    setDraftDay(typed.data);
    setStep(null);
  }

  function changeFilter(next: AdvancesFilter) {
    setColaboradorId(next.colaboradorId);
    setDay(next.day);
  }

  function showIssued(vale: ValeColaborador) {
    const member = staff.find(({ id }) => id === vale.colaborador_id);
    const named = member
      ? { ...vale, colaborador_nome: member.nome, url_imagem_perfil: member.url_imagem_perfil }
      : vale;
    queryClient.setQueryData(valesQuery({}).queryKey, (known) => known && [named, ...known]);
    changeFilter({ colaboradorId: '', day: '' });
    keepDraft(emptyAdvance());
  }

  return (
    <>
      <FormModal
        isOpen={isOpen}
        onClose={onClose}
        title="Pagamentos ao Colaborador"
        subtitle="Controle de salário, comissões e vales do colaborador"
        headerIcon={<Wallet />}
        cancelText="Fechar"
        hideSaveButton
        className="sm:h-180"
      >
        <Tabs defaultValue="a-pagar">
          <TabList aria-label="Pagamentos" className="mb-4">
            <Tab value="a-pagar">{isMobile ? 'A pagar' : 'Valores a pagar'}</Tab>
            <Tab value="pagos">{isMobile ? 'Pagos' : 'Valores pagos'}</Tab>
            <Tab value="vales">Vales</Tab>
          </TabList>
          <TabPanel value="a-pagar">
            <ToPayTab title={isMobile ? 'A pagar' : 'Valores a pagar'} list={toPay} />
          </TabPanel>
          <TabPanel value="pagos">
            <PaidTab title={isMobile ? 'Pagos' : 'Valores pagos'} list={paid} />
          </TabPanel>
          <TabPanel value="vales">
            <AdvancesTab
              list={advances}
              all={advances.all}
              staff={staff}
              filter={filter}
              onFilterChange={changeFilter}
              onIssue={() => setStep('picking')}
            />
          </TabPanel>
        </Tabs>
      </FormModal>
      <StaffPickerModal
        isOpen={step === 'picking'}
        onClose={() => setStep((now) => (now === 'picking' ? null : now))}
        onColaboradorSelect={({ id }) => {
          setMemberId(id);
          setStep('issuing');
        }}
      />
      {step === 'issuing' && (
        <IssueAdvanceForm
          colaborador={staff.find(({ id }) => id === memberId)}
          colaboradorId={memberId}
          draft={{ ...draft, data: draftDay }}
          onLeave={keepDraft}
          onIssued={showIssued}
        />
      )}
    </>
  );
}

const ROWS_PER_PAGE = 5;

/** Read anew with each opening. A list that shrinks leads to its last page. */
function usePagedList<Row, Key extends QueryKey>(
  options: UseQueryOptions<Row[], Error, Row[], Key>,
  isOpen: boolean,
  filter: object = {},
) {
  const query = useQuery({ ...options, enabled: isOpen });
  return { query, all: query.data, ...usePagedRows(query.data, ROWS_PER_PAGE, filter) };
}

function asked({ colaboradorId, day }: AdvancesFilter): ValesFilter {
  return { ...(colaboradorId && { colaborador_id: colaboradorId }), ...(day && { data_inicio: day, data_fim: day }) };
}
