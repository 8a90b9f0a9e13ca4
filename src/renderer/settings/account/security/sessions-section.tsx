/*
 * Lists the devices that have a session and lets the user end one or all of them. Both ways go
 * through useSave and then refreshSessions, so the rows change with the server's next answer and
 * are not taken out by hand.
 */
import { useQuery } from '@tanstack/react-query';
import { type LucideIcon, Monitor, ShieldCheck, Smartphone, Tablet } from 'lucide-react';
import { formatDateTimeBR } from '../../../data/dates.ts';
import { queryClient } from '../../../data/query-client.ts';
import {
  encerrarSessao,
  encerrarTodasSessoes,
  type SessaoDispositivo,
  sessoesQuery,
} from '../../../data/session/account.ts';
import { getLoginDeviceId } from '../../../data/session/station-id.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { useReadFailureToast } from '../../frame/failure-toasts.ts';
import { SettingsLoading } from '../../frame/when-read.tsx';

/**
 * The button that ends all sessions needs more than one of them. An unread list counts as 0, so it
 * is also missing while the list loads.
 */
export function SessionsSection() {
  const sessions = useQuery(sessoesQuery);
  const ending = useSave();
  useReadFailureToast(sessions, 'Erro', 'Não foi possível carregar as sessões.');

  const endAll = () =>
    ending.run({
      write: encerrarTodasSessoes,
      success: 'Todas as sessões encerradas',
      failure: () => toast.error('Erro', 'Não foi possível encerrar todas as sessões.'),
      refresh: refreshSessions,
    });

  return (
    <SectionCard
      icon={ShieldCheck}
      title="Sessões ativas"
      aside={
        (sessions.data?.length ?? 0) > 1 && (
          <Button busy={ending.isSaving} onClick={endAll}>
            Encerrar todas
          </Button>
        )
      }
    >
      <ListStates
        rows={sessions.data}
        query={sessions}
        skeleton={<SettingsLoading />}
        empty={<p className="text-ink-muted">Nenhuma sessão ativa</p>}
      >
        {(rows) => (
          <ul className="space-y-2">
            {rows.map((session) => (
              <SessionRow key={session.dispositivo_id} session={session} />
            ))}
          </ul>
        )}
      </ListStates>
    </SectionCard>
  );
}

function SessionRow({ session }: { session: SessaoDispositivo }) {
  // Each row has a saving state of its own, so ending one device makes only that row's button
  // busy.
  const ending = useSave();
  // The row of this device gets a badge and a tinted background but no button, so the session in
  // use cannot be ended from its own row.
  const isCurrent = session.dispositivo_id === getLoginDeviceId();
  // A kind of device outside the table gets the monitor: "tablet" finds its icon, "desktop" finds
  // none and falls back.
  const Icon = deviceIcons[session.tipo_dispositivo] ?? Monitor;

  const end = () =>
    ending.run({
      write: () => encerrarSessao(session.dispositivo_id),
      success: 'Sessão encerrada',
      failure: () => toast.error('Erro', 'Não foi possível encerrar a sessão.'),
      refresh: refreshSessions,
    });

  return (
    <li
      className={classes(
        'flex items-center gap-3 rounded-card px-4 py-2.5',
        isCurrent ? 'bg-accent-soft' : 'bg-canvas',
      )}
    >
      <Icon className="size-5 shrink-0 text-ink-muted" />
      <div className="min-w-0 flex-1">
        <p className="flex flex-wrap items-center gap-x-2 font-medium">
          {session.nome_dispositivo}
          {isCurrent && (
            <Badge tone="accent" className="bg-surface">
              Esta sessão
            </Badge>
          )}
        </p>
        <p className="text-xs text-ink-muted">
          Último acesso: {formatDateTimeBR(session.ultima_atividade).replace(',', ' às')}
        </p>
      </div>
      {!isCurrent && (
        <Button busy={ending.isSaving} onClick={end}>
          Encerrar
        </Button>
      )}
    </li>
  );
}

/**
 * Stands below the component that uses it, which works because it is read when a row is drawn,
 * after the whole module has run.
 */
const deviceIcons: Record<string, LucideIcon> = { mobile: Smartphone, tablet: Tablet };

/**
 * The filter takes the queryKey from the same options that the list reads with, so the two cannot
 * drift apart. The promise settles once the mounted list has been fetched again, whether or not
 * that fetch succeeded.
 */
const refreshSessions = () => queryClient.invalidateQueries(sessoesQuery);
