import { CalendarClock, CircleCheck, QrCode, Users, Wrench } from 'lucide-react';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { timeFact } from '../details/comanda-detail-header.tsx';
import { isMonthlyRoom, monthlyDueState } from '../monthly-due-state.ts';
import { MESA_STATUS_STYLES, shownMesaStatus } from '../status-styles.ts';
import { useMesaWording } from '../use-mesa-wording.ts';

interface MesaHeaderProps {
  mesa: Mesa;
  /** The open ones. */
  comandas: readonly Comanda[];
  onShowQr: () => void;
}

export function MesaHeader({ mesa, comandas, onShowQr }: MesaHeaderProps) {
  const title = `${useMesaWording().Mesa} ${mesa.numero}`;
  const status = shownMesaStatus(mesa);
  const { tone, Icon } = bands[status];
  const stay = comandas.find(({ checkin_previsto, checkout_previsto }) => checkin_previsto || checkout_previsto);
  const due = stay && isMonthlyRoom(stay) ? monthlyDueState(stay.checkin_previsto) : null;
  return (
    <>
      <DialogHeader
        tone={tone}
        icon={<Icon />}
        title={title}
        titleMark={due && <Badge tone={due === 'vencido' ? 'danger' : 'warning'}>{due.toUpperCase()}</Badge>}
        subtitle={mesa.nome || title}
        actions={
          <>
            <Button icon={<QrCode />} className="max-sm:w-10 max-sm:px-0" onClick={onShowQr}>
              <span className="max-sm:sr-only">QR CODE</span>
            </Button>
            <Badge tone={tone} className="bg-surface max-sm:hidden">
              {MESA_STATUS_STYLES[status].label}
            </Badge>
          </>
        }
      />
      {stay && (
        <p className="shrink-0 border-b border-line px-5 py-2 whitespace-pre-wrap text-ink-muted">
          {[timeFact('Check-in', stay.checkin_previsto), timeFact('Check-out', stay.checkout_previsto)]
            .filter(Boolean)
            .join('  ·  ')}
        </p>
      )}
    </>
  );
}

const bands = {
  livre: { tone: 'success', Icon: CircleCheck },
  ocupada: { tone: 'warning', Icon: Users },
  reservada: { tone: 'accent', Icon: CalendarClock },
  manutencao: { tone: 'danger', Icon: Wrench },
} as const;
