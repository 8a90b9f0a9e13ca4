import { BedDouble, LogIn } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatDateBR, formatDateTimeBR, parseDateValue } from '../../data/dates.ts';
import { todayAfterNight } from '../../data/days.ts';
import { formatCentavos } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { GuestName } from '../guest-name.tsx';
import { cancelarReserva, checkinReserva, refreshLodging } from '../hospedagem.ts';
import type { Reserva } from '../hospedagem-record.ts';
import { dayKey } from '../occupancy.ts';
import { OwnerCancellation } from '../owner-cancellation.tsx';

interface ReservaDetailModalProps {
  isOpen: boolean;
  onClose: () => void;
  reserva: Reserva | null;
}

/** A reservation, which becomes a stay here or is cancelled. */
export function ReservaDetailModal({ isOpen, reserva, onClose }: ReservaDetailModalProps) {
  return isOpen && reserva && <ReservationDetails key={reserva.id} reserva={reserva} onClose={onClose} />;
}

function ReservationDetails({ reserva, onClose }: { reserva: Reserva; onClose: () => void }) {
  const { id, status, valor_centavos, sinal_centavos } = reserva;
  const { temPermissao } = usePermissions();
  const mayCheckIn = status === 'confirmada' && temPermissao('hospedagem:checkin');
  const mayCancel = status === 'confirmada' && temPermissao('hospedagem:cancelar');
  const depositText =
    sinal_centavos > 0
      ? ` O sinal de ${formatCentavos(sinal_centavos)} continua como crédito do cliente e abate na próxima estadia.`
      : '';
  const [isCancelling, setCancelling] = useState(false);
  const saving = useSave();

  const checkIn = () =>
    saving.run({
      write: () => checkinReserva(reserva),
      success: ['Check-in realizado', 'A estadia foi aberta na aba "Em Estadia".'],
      failure: (error) => toast.error('Não foi possível fazer o check-in', apiErrorMessage(error, 'Tente novamente.')),
      refresh: refreshLodging,
      onSaved: onClose,
    });

  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<BedDouble />}
      title={`Quarto ${reserva.quarto_numero ?? ''}`}
      subtitle={statusTexts[status] ?? statusTexts.cancelada}
      onClose={onClose}
      customFooter={
        <>
          {mayCancel && (
            <Button
              variant="danger-outline"
              className="sm:mr-auto"
              disabled={saving.isSaving}
              onClick={() => setCancelling(true)}
            >
              Cancelar reserva
            </Button>
          )}
          <Button onClick={onClose}>Fechar</Button>
          {mayCheckIn && (
            <Button variant="primary" icon={<LogIn />} busy={saving.isSaving && 'Abrindo...'} onClick={checkIn}>
              Fazer check-in
            </Button>
          )}
        </>
      }
    >
      <div className="space-y-3">
        <GuestName nome={reserva.cliente_nome || 'Cliente'} telefone={reserva.cliente_telefone} />
        <p>
          {stayTime(reserva.data_entrada)} → {stayTime(reserva.data_saida)}
        </p>
        {(valor_centavos > 0 || sinal_centavos > 0) && (
          <p>
            {valor_centavos > 0 && (
              <>
                Valor: <span className="money font-semibold">{formatCentavos(valor_centavos)}</span>{' '}
              </>
            )}
            {sinal_centavos > 0 && (
              <>
                · Sinal (crédito do cliente): <span className="money">{formatCentavos(sinal_centavos)}</span>
              </>
            )}
          </p>
        )}
        {reserva.observacoes && <p className="whitespace-pre-wrap text-ink-muted">{reserva.observacoes}</p>}
        {mayCheckIn && (
          <Notice>Fazer check-in abre a estadia na aba "Em Estadia", com check-in/check-out já preenchidos.</Notice>
        )}
        {mayCheckIn && todayAfterNight() < dayKey(reserva.data_entrada) && (
          <Notice tone="warning">
            As noites antes de {formatDateBR(reserva.data_entrada).slice(0, 'dd/mm'.length)} não entram sozinhas na
            conta: cadastre a diária como produto e lance-a no consumo.
          </Notice>
        )}
      </div>
      {isCancelling && (
        <OwnerCancellation
          titulo="Cancelar reserva"
          descricao={`Essa reserva será cancelada e o período volta a ficar disponível.${depositText} Informe a senha do proprietário para continuar.`}
          success="Reserva cancelada"
          fallback="Senha incorreta ou erro ao cancelar."
          write={(senha) => cancelarReserva(id, senha)}
          onDone={onClose}
          onClose={() => setCancelling(false)}
        />
      )}
    </FormModal>
  );
}

/** On the device's clock, by which reservations are made. */
function stayTime(time: string): string {
  return formatDateTimeBR(parseDateValue(time), { timeZone: undefined });
}

const statusTexts = {
  confirmada: 'Reserva confirmada',
  concluida: 'Check-in já realizado',
  cancelada: 'Reserva cancelada',
};
