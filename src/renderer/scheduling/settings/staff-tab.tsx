/*
 * Lists the staff with a badge that tells whether services are assigned, and opens a member's
 * services on a click. Two queries feed it: the staff list gives the rows, and the agenda list
 * gives the ids that earn the badge. The second one waits for the first, and the rows wait for
 * both.
 */
import { useQuery } from '@tanstack/react-query';
import { ChevronRight, LoaderCircle, Users } from 'lucide-react';
import { useState } from 'react';
import { ListStates } from '../../shell/page/list-states.tsx';
import { userInitials } from '../../shell/sidebar/user-initials.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { pressableRowClasses } from '../../shell/ui/tables/row-keys.ts';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import type { Colaborador } from '../../staff/colaborador-record.ts';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import { colaboradoresAgendaQuery } from '../colaboradores-agenda.ts';
import { CollaboratorServicesDialog } from '../staff-services/collaborator-services-dialog.tsx';

/** Who can be booked, and the way to the services that each one performs. */
export function StaffTab() {
  // Keeps the whole member, because the dialog needs the id and the name. Null means closed and
  // unmounts it.
  const [opened, setOpened] = useState<Colaborador | null>(null);
  const staff = useQuery(colaboradoresQuery());
  // False while the staff list is loading and also when it is empty.
  const hasStaff = (staff.data?.length ?? 0) > 0;
  // Without staff there is nothing to mark, so this request is not sent.
  const availability = useQuery({ ...colaboradoresAgendaQuery(), enabled: hasStaff });
  // Before the answer, the optional chain gives undefined and `new Set(undefined)` is simply
  // empty. Members left out of the set are still listed, only with the other badge.
  const bookable = new Set(availability.data?.filter(({ disponivel }) => disponivel).map(({ id }) => id));

  // `rows` stays undefined while there are members but no availability yet; otherwise everyone
  // would briefly read 'Sem serviços atribuídos'. With an empty staff list, `hasStaff` is false,
  // so the empty array passes through and the empty text appears instead of endless loading.
  // `query` hands over the staff read if that one failed and the availability read otherwise, so a
  // failure of either can be shown.
  return (
    <TitledSection
      title="Colaboradores Disponíveis"
      description="Configure quais colaboradores estão disponíveis para agendamento e quais serviços cada um pode realizar"
    >
      <ListStates
        rows={hasStaff && !availability.data ? undefined : staff.data}
        query={staff.isError ? staff : availability}
        skeleton={<EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando colaboradores..." />}
        empty={
          <EmptyState
            icon={<Users />}
            title="Nenhum colaborador cadastrado. Cadastre colaboradores para configurar os agendamentos."
          />
        }
      >
        {(members) => (
          <ul className="divide-y divide-line">
            {members.map((member) => (
              <li key={member.id}>
                <button type="button" className={pressableRowClasses} onClick={() => setOpened(member)}>
                  <span className="flex size-10 shrink-0 items-center justify-center rounded-full bg-accent-soft font-semibold text-accent-ink">
                    {userInitials(member.nome)}
                  </span>
                  <span className="min-w-0 flex-1">
                    <span className="block text-base font-medium wrap-anywhere">{member.nome}</span>
                    {member.email && <span className="block truncate text-ink-muted">{member.email}</span>}
                  </span>
                  {bookable.has(member.id) ? (
                    <Badge tone="success">Serviços atribuídos</Badge>
                  ) : (
                    <Badge>Sem serviços atribuídos</Badge>
                  )}
                  <span className="flex items-center gap-1 font-medium text-accent-ink max-sm:hidden">
                    Gerenciar
                    <ChevronRight className="size-4" />
                  </span>
                </button>
              </li>
            ))}
          </ul>
        )}
      </ListStates>
      {opened && (
        <CollaboratorServicesDialog
          isOpen
          onClose={() => setOpened(null)}
          colaboradorId={opened.id}
          colaboradorNome={opened.nome}
        />
      )}
    </TitledSection>
  );
}
