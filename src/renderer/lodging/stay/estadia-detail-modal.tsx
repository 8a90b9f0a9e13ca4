import { useQuery } from '@tanstack/react-query';
import { BedDouble } from 'lucide-react';
import { useState } from 'react';
import type { PermissionCode } from '../../data/session/permission-code.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import { estadiaQuery } from '../hospedagem.ts';
import type { Estadia } from '../hospedagem-record.ts';
import { stayDueState } from '../stay-due-state.ts';
import { BillingStep } from './billing-step.tsx';
import { ConsumptionStep, type StayStep } from './consumption-step.tsx';
import { StayEditStep } from './stay-edit-step.tsx';

interface EstadiaDetailModalProps {
  isOpen: boolean;
  onClose: () => void;
  estadiaId: string | null;
}

/** One stay: what the guest consumed, and how it is billed. */
export function EstadiaDetailModal({ isOpen, estadiaId, onClose }: EstadiaDetailModalProps) {
  return isOpen && estadiaId && <StayDetails key={estadiaId} id={estadiaId} onClose={onClose} />;
}

function StayDetails({ id, onClose }: { id: string; onClose: () => void }) {
  const { data: estadia, isError, isFetching, refetch } = useQuery(estadiaQuery(id));
  const [step, setStep] = useState<StayStep>('consumo');
  const { temPermissao } = usePermissions();
  const may = (code: PermissionCode) => estadia?.status === 'aberta' && temPermissao(code);

  // Billed meanwhile, perhaps by a try whose answer was lost: nobody is asked to pay again.
  if (estadia && step !== 'consumo' && !isPossible(step, estadia)) setStep('consumo');

  return (
    <Dialog open onOpenChange={(open) => !open && onClose()} size="md">
      <DialogHeader
        icon={<BedDouble />}
        title={`Quarto ${estadia?.quarto_numero ?? ''}`}
        subtitle={estadia ? `${stateText(estadia)} — ${estadia.cliente_nome || 'Hóspede'}` : 'Carregando...'}
      />
      {!estadia ? (
        <DialogBody isSteady>
          {isError ? <ErrorState onRetry={() => refetch()} retrying={isFetching} /> : <Loading>Carregando...</Loading>}
        </DialogBody>
      ) : step === 'editar' ? (
        <StayEditStep estadia={estadia} maySave={may('hospedagem:atualizar')} onLeave={() => setStep('consumo')} />
      ) : step === 'consumo' ? (
        <ConsumptionStep estadia={estadia} may={may} onStep={setStep} onClose={onClose} />
      ) : (
        <BillingStep
          estadia={estadia}
          isMonthEnd={step === 'faturar'}
          onLeave={() => setStep('consumo')}
          onClosed={onClose}
        />
      )}
    </Dialog>
  );
}

function isPossible(step: StayStep, { status, itens, a_cobrar_centavos }: Estadia): boolean {
  if (step === 'fechar' && a_cobrar_centavos !== undefined) return true;
  return status === 'aberta' && (step !== 'faturar' || itens.length > 0);
}

function stateText({ status, tipo, checkin_previsto }: Estadia): string {
  if (status === 'fechada') return 'Estadia fechada';
  if (status === 'cancelada') return 'Estadia cancelada';
  if (tipo !== 'mensal') return 'Estadia em aberto';
  return stayDueState(checkin_previsto) ? 'Quarto mensal — vencendo' : 'Quarto mensal';
}
