/*
 * Puts the account sections together by the role of the signed-in user. Everyone gets the profile
 * and the sessions; owners also get the alerts and the deletion of the account.
 */
import { useQuery } from '@tanstack/react-query';
import { UserRoundX } from 'lucide-react';
import { authUserQuery } from '../../../data/session/account.ts';
import { getStoredUser } from '../../../data/session/session.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { SettingsLoading } from '../../frame/when-read.tsx';
import { AccountDeletionSection } from './account-deletion-section.tsx';
import { AlertsSection } from './alerts-section.tsx';
import { ProfileSection } from './profile-section.tsx';
import { SessionsSection } from './sessions-section.tsx';

export function AccountSecurityTab() {
  const read = useQuery({ ...authUserQuery, refetchOnMount: 'always', retryOnMount: true });
  const stored = getStoredUser();
  const user = read.data ?? stored;
  // A missing or empty role counts as colaborador, which hides the owner's sections.
  const isOwner = (stored?.papel || 'colaborador') !== 'colaborador';

  // Also true after a failed read, so the tab then goes on with the stored user instead of loading
  // forever.
  if (!read.isFetchedAfterMount) return <SettingsLoading />;
  if (!user) return <EmptyState icon={<UserRoundX />} title="Usuário não encontrado" />;
  return (
    <>
      <ProfileSection user={user} isOwner={isOwner} />
      {isOwner && <AlertsSection />}
      <SessionsSection />
      {isOwner && <AccountDeletionSection />}
    </>
  );
}
