/*
 * Shows the user's initials, name, email and role on a card and opens ProfileDialog from its
 * button. isOwner picks the role's label and the button's text and icon, and goes on to the
 * dialog, which offers staff the password alone.
 */
import { KeyRound, Pencil, UserRound } from 'lucide-react';
import { useState } from 'react';
import type { StoredUser } from '../../../data/session/session.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { ProfileDialog } from './profile-dialog.tsx';

export function ProfileSection({ user, isOwner }: { user: StoredUser; isOwner: boolean }) {
  const [isEditing, setEditing] = useState(false);
  // An unset or blank name becomes an empty array, which flatMap drops, so the join leaves no
  // stray space: " Bia " and undefined give just "Bia".
  const names = [user.nome, user.sobrenome].flatMap((name) => name?.trim() || []);
  // One letter for each field, not for each word: "Ana Maria" and "Souza" give AS. With no name at
  // all the circle shows a question mark.
  const initials = names.map((name) => name.charAt(0).toUpperCase()).join('');
  // The keys are the labels on screen, and their order matches the column widths of the grid.
  const facts = {
    'Nome completo': names.join(' '),
    Email: user.email || '-',
    Função: isOwner ? 'Proprietário' : 'Colaborador',
  };

  return (
    <SectionCard
      icon={UserRound}
      title="Perfil"
      aside={
        <Button icon={isOwner ? <Pencil /> : <KeyRound />} onClick={() => setEditing(true)}>
          {isOwner ? 'Editar' : 'Alterar senha'}
        </Button>
      }
    >
      <div className="flex gap-4 md:items-center">
        <span className="flex size-14 shrink-0 items-center justify-center rounded-full bg-accent-soft text-lg font-semibold text-accent-ink">
          {initials || '?'}
        </span>
        <dl className="grid min-w-0 flex-1 gap-x-4 gap-y-2 md:grid-cols-[2fr_3fr_1fr]">
          {Object.entries(facts).map(([label, value]) => (
            <div key={label} className="min-w-0">
              <dt className="text-xs text-ink-muted">{label}</dt>
              <dd className="truncate font-medium" title={value}>
                {value}
              </dd>
            </div>
          ))}
        </dl>
      </div>
      <ProfileDialog isOpen={isEditing} onClose={() => setEditing(false)} user={user} isOwner={isOwner} />
    </SectionCard>
  );
}
