/*
 * Keeps the state that the lodging tabs share: the chosen tab, the first day shown and the dialog
 * that is open. Rooms and bookings are read once here and handed down, while the tabs report back
 * through callbacks that set a dialog, the day or the tab. The history tab is the exception, as it
 * reads its own data. Permissions decide which actions and callbacks exist at all.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { Bed, CalendarPlus, DoorOpen } from 'lucide-react';
import { useState } from 'react';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { type Action, ActionButton } from '../../shell/page/action.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { useListedCopy } from '../../shell/page/use-listed-copy.ts';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { useNightDay } from '../../shell/use-business-day.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { useShownDay } from '../../shell/use-shown-day.ts';
import { quartosQuery, reservasQuery } from '../hospedagem.ts';
import type { Quarto, Reserva } from '../hospedagem-record.ts';
import { gridDays } from '../occupancy.ts';
import { HistoryTab } from './history-tab.tsx';
import { OpenStaysTab } from './open-stays-tab.tsx';
import { ReservationsTab } from './reservations-tab.tsx';

/**
 * These dialogs come through dynamic imports, so their code isn't loaded as part of this module.
 * The second argument names the export to use and must match it.
 */
const QuartoFormModal = lazyDialog(() => import('../rooms/quarto-form-modal.tsx'), 'QuartoFormModal');
const ReservaModal = lazyDialog(() => import('../booking/reserva-modal.tsx'), 'ReservaModal');
const ReservaDetailModal = lazyDialog(() => import('../booking/reserva-detail-modal.tsx'), 'ReservaDetailModal');
const EstadiaDetailModal = lazyDialog(() => import('../stay/estadia-detail-modal.tsx'), 'EstadiaDetailModal');

/**
 * The values must equal those of the tabs and panels below: the cast in `onValueChange` hides a
 * mismatch from the compiler.
 */
type LodgingTab = 'reservas' | 'estadia' | 'historico';

/**
 * One value for all dialogs, so two can't be open at once, and opening one replaces the other. A
 * stay is held by id alone, which lets both the open stays and the history open it.
 */
type LodgingDialog =
  | { kind: 'room'; quarto?: Quarto }
  | { kind: 'booking'; quartoId?: string; day?: string }
  | { kind: 'reservation'; reserva: Reserva }
  | { kind: 'stay'; id: string };

/** The rooms of an inn: who has which, and when. */
export function HospedagemScreen() {
  const { temPermissao } = usePermissions();
  const [tab, setTab] = useState<LodgingTab>('reservas');
  const [start, setStart] = useShownDay(useNightDay());
  const [dialog, setDialog] = useState<LodgingDialog | null>(null);
  const close = () => setDialog(null);

  // The grid's days also set the range of the query, both ends included: a start on the 1st asks
  // for the 1st to the 21st.
  const days = gridDays(start);
  const rooms = useQuery(quartosQuery());
  // While another window loads, the rows of the last one stay in `data`, marked as placeholder
  // data. ReservationsTab checks that mark before it trusts them for the new days.
  const bookings = useQuery({
    ...reservasQuery({ inicio: days[0] ?? start, fim: days.at(-1) ?? start }),
    placeholderData: keepPreviousData,
  });
  // Stays undefined until the rooms are read, so that the count is hidden and the tab doesn't take
  // the wait for an inn without rooms.
  const activeRooms = rooms.data?.filter(({ ativo }) => ativo);
  const { reservas = [], estadias_ativas: stays = [] } = bookings.data ?? {};
  // The dialog's reservation is matched with the list just read, and the modal is drawn from this
  // result instead of from `dialog.reserva`. It gets null when another kind of dialog is open.
  const reservation = useListedCopy(dialog?.kind === 'reservation' ? dialog.reserva : null, reservas);
  // Counts the window that is loaded, not all reservations; those with another status are left
  // out.
  const confirmed = reservas.filter(({ status }) => status === 'confirmada');
  const mayBook = temPermissao('hospedagem:criar');
  const mayManageRooms = temPermissao('hospedagem:quartos_gerenciar');

  // The order matters: the first action that isn't hidden gets the primary look. On the stays tab
  // "Nova reserva" is hidden, so "Novo quarto" becomes the primary one.
  const actions: Action[] = [
    {
      label: 'Nova reserva',
      icon: CalendarPlus,
      run: () => setDialog({ kind: 'booking' }),
      hidden: !mayBook || tab !== 'reservas',
    },
    { label: 'Novo quarto', icon: DoorOpen, run: () => setDialog({ kind: 'room' }), hidden: !mayManageRooms },
  ];

  // Without the permission, the callbacks for booking and for editing a room are passed as
  // undefined. The open stays are passed only once the bookings have data, because `stays` falls
  // back to an empty list, which would read as no open stays.
  return (
    <Tabs value={tab} onValueChange={(chosen) => setTab(chosen as LodgingTab)} className="h-dvh *:h-full">
      <PageFrame
        header={
          <PageHeader
            icon={Bed}
            title="Hospedagem"
            subtitle="Reservas e estadias de quartos"
            isFetching={bookings.isFetching}
            metrics={[
              { label: 'quartos', value: activeRooms?.length ?? 0, color: 'slate', hidden: !activeRooms },
              { label: 'reservas confirmadas', value: confirmed.length, color: 'blue', hidden: !bookings.data },
              { label: 'em estadia', value: stays.length, color: 'amber', hidden: !bookings.data },
            ]}
            actions={actions
              .filter(({ hidden }) => !hidden)
              .map((action, place) => (
                <ActionButton key={action.label} action={action} variant={place === 0 ? 'primary' : undefined} />
              ))}
          />
        }
        filters={
          <TabList aria-label="Hospedagem">
            <Tab value="reservas">Reservas</Tab>
            <Tab value="estadia">Em Estadia</Tab>
            <Tab value="historico">Histórico</Tab>
          </TabList>
        }
      >
        <TabPanel value="reservas" className="flex min-h-0 flex-1 flex-col gap-3">
          <ReservationsTab
            roomsQuery={rooms}
            rooms={activeRooms}
            bookings={bookings}
            days={days}
            onStartChange={setStart}
            onBook={mayBook ? (quartoId, day) => setDialog({ kind: 'booking', quartoId, day }) : undefined}
            onEditRoom={mayManageRooms ? (quarto) => setDialog({ kind: 'room', quarto }) : undefined}
            onOpenReservation={(reserva) => setDialog({ kind: 'reservation', reserva })}
            onOpenStays={() => setTab('estadia')}
          />
        </TabPanel>
        <TabPanel value="estadia" className="flex flex-col gap-3">
          <OpenStaysTab
            query={bookings}
            stays={bookings.data && stays}
            onOpen={(id) => setDialog({ kind: 'stay', id })}
          />
        </TabPanel>
        <TabPanel value="historico" className="flex flex-col gap-6">
          <HistoryTab onOpen={(id) => setDialog({ kind: 'stay', id })} />
        </TabPanel>

        {dialog?.kind === 'room' && <QuartoFormModal isOpen quarto={dialog.quarto} onClose={close} />}
        {dialog?.kind === 'booking' && (
          <ReservaModal isOpen quartoIdInicial={dialog.quartoId} dataEntradaInicial={dialog.day} onClose={close} />
        )}
        {reservation && <ReservaDetailModal isOpen reserva={reservation} onClose={close} />}
        {dialog?.kind === 'stay' && <EstadiaDetailModal isOpen estadiaId={dialog.id} onClose={close} />}
      </PageFrame>
    </Tabs>
  );
}
