/*
 * Renders the button that ends the session, with a question first when a sale would be lost. A
 * click hands leave to leaveEverything; leave logs out directly if no company loses a sale, and
 * otherwise stores what the dialog needs, which makes it appear.
 */
import { LogOut } from 'lucide-react';
import { useState } from 'react';
import { empresasQuery } from '../../data/company/empresa.ts';
import { queryClient } from '../../data/query-client.ts';
import { logout } from '../../data/session/logout.ts';
import { companiesLosingSale } from '../../sale/sales-lost-at-logout.ts';
import { lazyDialog } from '../lazy-dialog.tsx';
import { leaveEverything } from '../leaving.ts';
import { IconButton } from '../ui/icon-button.tsx';

const LeaveDialog = lazyDialog(() => import('./leave-dialog.tsx'), 'LeaveDialog');

/** A sale on the counter ends with the session, so whoever leaves one is asked first. */
export function LogoutButton({ label, className }: { label: string; className?: string }) {
  const [asked, setAsked] = useState<{ needsOwner: boolean } | null>(null);

  async function leave() {
    const losing = companiesLosingSale();
    if (losing.length === 0) return logout();
    const companies = await queryClient.ensureQueryData(empresasQuery()).catch(() => []);
    const isGuarded = companies.filter((company) => company.solicitar_senha_cancelamento_pdv).map(({ id }) => id);
    // One guarded company among those that lose a sale is enough: with 1 and 2 losing and only 2
    // guarded, needsOwner is true.
    setAsked({ needsOwner: losing.some((id) => isGuarded.includes(id)) });
  }

  return (
    <>
      <IconButton label={label} className={className} onClick={() => leaveEverything(leave)}>
        <LogOut />
      </IconButton>
      {asked && <LeaveDialog {...asked} onClose={() => setAsked(null)} />}
    </>
  );
}
