/*
 * Shows a bell with the number of unread notices and, in a popover, the list of them. The list
 * comes from a query that repeats by itself; the component keeps no copy of it, and derives the
 * unread count from it on each render. Choosing a notice marks it as read and, where the user may
 * open its link, leads there. Each write goes through one `useSave`, which is told to refresh the
 * list.
 */
import { Bell, CheckCheck, Trash, X } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import { useSave } from '../form/use-save.ts';
import { comparablePath } from '../routing/route-path.ts';
import { screenOpenings } from '../routing/screen-openings.ts';
import { useMayOpen } from '../routing/use-may-open.ts';
import { Button } from '../ui/button.tsx';
import { IconButton } from '../ui/icon-button.tsx';
import { Popover } from '../ui/popover.tsx';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { AvisoRow } from './aviso-row.tsx';
import { avisosKey, limparAvisosLidos, marcarAvisoLido, marcarAvisosLidos, useAvisos } from './avisos.ts';
import type { Aviso } from './avisos-record.ts';

export function NotificationsBell() {
  const { data: avisos = [] } = useAvisos();
  const saving = useSave();
  // `row` names what is being saved: the id of a notice, "all" or "read". The button that clears
  // read notices is disabled while "read" is being saved, so a new caller needs a name that does
  // not collide with these.
  const change = (row: string, write: () => Promise<void>) => saving.run({ row, write, refresh: [avisosKey] });
  const [open, setOpen] = useState(false);
  // The path as it was at this render; `leaveFor` relies on that to compare the old place with the
  // new one.
  const [openPath, navigate] = useLocation();
  const isPhone = useMobileViewport();
  const mayOpen = useMayOpen();
  const unread = avisos.filter(({ lido }) => !lido);
  // For the small badge and the label of the bell: 99 unread give 99, 100 give "99+". The header
  // inside the popover shows the full number.
  const shownCount = unread.length > 99 ? '99+' : unread.length;

  // Closes the popover before navigating, since the bell may stay mounted when the screen changes.
  function leaveFor(path: string) {
    setOpen(false);
    navigate(path);
    // The query is cut off first, as it is not part of the location's path: "/lembretes?id=7"
    // counts as open already when the user is at "/lembretes".
    const isOpenAlready = comparablePath(path.replace(/\?.*/, '')) === comparablePath(openPath);
    // Navigating to the path already shown does not change it, so the new opening is signalled by
    // raising this count by one.
    if (isOpenAlready) screenOpenings.set(screenOpenings.get() + 1);
  }

  /** A notice may tell of something whose screen stays closed to this user. */
  const isLinked = ({ link }: Aviso) => Boolean(link && mayOpen(link.replace(/\?.*/, '')));

  // The mark and the navigation are independent: the save is not awaited, so a slow server does
  // not hold the user back. A notice already read sends nothing, and one without a link that may
  // be opened leaves the popover as it is.
  function choose(aviso: Aviso) {
    const { id, lido, link } = aviso;
    // The id is the row name, which tells the saves of different notices apart.
    if (!lido) void change(id, () => marcarAvisoLido(id));
    // Navigates to the full link, query included; only the permission check in `isLinked` works
    // without the query.
    if (link && isLinked(aviso)) leaveFor(link);
  }

  return (
    <Popover
      open={open}
      onOpenChange={setOpen}
      side={isPhone ? 'bottom' : 'right'}
      sideOffset={8}
      aria-label="Notificações"
      className="flex w-80 flex-col overflow-hidden p-0"
      trigger={
        <IconButton
          label={unread.length > 0 ? `Notificações: ${shownCount}` : 'Notificações'}
          className="relative max-md:size-11"
        >
          <Bell />
          {unread.length > 0 && (
            <span className="money absolute top-1 right-1 rounded-full max-md:top-1.5 max-md:right-1.5 bg-danger px-1 text-2xs font-semibold text-white">
              {shownCount}
            </span>
          )}
        </IconButton>
      }
    >
      <header className="flex h-12 shrink-0 items-center gap-2 border-b border-line pr-1 pl-4">
        <Bell className="size-4 shrink-0 text-ink-muted" />
        <h2 className="text-sm font-semibold">Notificações</h2>
        {unread.length > 0 && (
          <span className="money rounded-full bg-danger px-1.5 py-0.5 text-2xs font-semibold text-white">
            {unread.length}
          </span>
        )}
        <span className="flex-1" />
        {unread.length > 0 && (
          <Button
            variant="quiet"
            size="sm"
            icon={<CheckCheck />}
            title="Marcar todas como lidas"
            onClick={() => change('all', () => marcarAvisosLidos(unread.map(({ id }) => id)))}
          >
            Ler todas
          </Button>
        )}
        <IconButton label="Fechar" size="sm" onClick={() => setOpen(false)}>
          <X />
        </IconButton>
      </header>

      {avisos.length === 0 ? (
        <div className="flex flex-col items-center gap-2 py-10 text-ink-muted">
          <Bell className="size-8 text-line-strong" />
          Nenhuma notificação
        </div>
      ) : (
        <>
          <ul className="max-h-[360px] min-h-0 overflow-y-auto overscroll-contain">
            {avisos.map((aviso) => (
              <li key={aviso.id} className="border-line not-first:border-t">
                <AvisoRow aviso={aviso} isLinked={isLinked(aviso)} onChoose={choose} />
              </li>
            ))}
          </ul>
          <footer className="flex h-12 shrink-0 items-center justify-between border-t border-line px-2">
            <Button variant="quiet" size="sm" onClick={() => leaveFor('/lembretes')}>
              Ver lembretes →
            </Button>
            {unread.length < avisos.length && (
              <Button
                variant="quiet"
                size="sm"
                icon={<Trash />}
                title="Limpar notificações lidas"
                disabled={saving.isSavingRow('read')}
                onClick={() => change('read', limparAvisosLidos)}
              >
                Limpar lidas
              </Button>
            )}
          </footer>
        </>
      )}
    </Popover>
  );
}
