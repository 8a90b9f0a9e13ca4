/*
 * Shows one collaborator's services on a page of their own, with the id taken from the route. The
 * staff list is read just to put a name in the title; StaffServices does its own reading and
 * saving from the id. Both the empty state and the header lead back to the schedule.
 */
import { useQuery } from '@tanstack/react-query';
import { ArrowLeft, UserRoundX, WandSparkles } from 'lucide-react';
import { useLocation, useParams } from 'wouter';
import { PageButton } from '../../shell/page/page-button.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import { StaffServices } from './staff-services.tsx';

/** Reached by its address alone. */
export function CollaboratorServicesPage() {
  const { colaboradorId } = useParams<{ colaboradorId: string }>();
  const [, navigate] = useLocation();
  const staff = useQuery({ ...colaboradoresQuery(), enabled: Boolean(colaboradorId) });
  // Ids are compared as text, since the route gives a string: an id of 7 matches "7". Until the
  // list is read, or when nobody has that id, the name stays empty and the services are shown all
  // the same.
  const nome = staff.data?.find(({ id }) => String(id) === colaboradorId)?.nome ?? '';
  const goBack = () => navigate('/agendamento');

  if (!colaboradorId) {
    return (
      <PageFrame>
        <EmptyState icon={<UserRoundX />} title="Colaborador não encontrado">
          <Button onClick={goBack}>Voltar</Button>
        </EmptyState>
      </PageFrame>
    );
  }
  return (
    <PageFrame
      header={
        <PageHeader
          icon={WandSparkles}
          title={`Serviços de ${nome}`}
          actions={
            <PageButton icon={<ArrowLeft />} onClick={goBack}>
              Voltar
            </PageButton>
          }
        />
      }
    >
      <Card className="w-full max-w-4xl">
        <StaffServices key={colaboradorId} colaboradorId={colaboradorId} />
      </Card>
    </PageFrame>
  );
}
