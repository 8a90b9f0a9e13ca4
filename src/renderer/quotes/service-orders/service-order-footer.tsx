import { Ban, CircleCheck, HandCoins, Pause, Play } from 'lucide-react';
import { toastApiError } from '../../data/api-error.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { pedidosKey } from '../board/pedidos.ts';
import type { OrdemServico, OrdemServicoStatus } from '../ordem-servico-record.ts';
import { atualizarOrdemServico, ordensServicoKey } from '../ordens-servico.ts';
import { canChangeStatus, isBillableServiceOrder } from './ordem-servico-rules.ts';
import { serviceOrderStatusLabel } from './service-order-status.ts';

interface ServiceOrderFooterProps {
  order: OrdemServico;
  onChanged: () => void;
  onFaturarNoCaixa?: (order: OrdemServico) => void;
}

/** The steps that the order's status allows. */
export function ServiceOrderFooter({ order, onChanged, onFaturarNoCaixa }: ServiceOrderFooterProps) {
  const saving = useSave();
  const steps = stepsFrom(order.status);

  function changeTo(status: OrdemServicoStatus) {
    void saving.run({
      write: () => atualizarOrdemServico(order.id, { status }),
      success: ['Sucesso', `Status atualizado para ${serviceOrderStatusLabel(status)}`],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Erro ao atualizar status da OS'),
      refresh: [ordensServicoKey, pedidosKey],
      onSaved: onChanged,
    });
  }

  return (
    <>
      {canChangeStatus(order.status, 'cancelada') && (
        <ConfirmDialog
          trigger={
            <Button variant="danger-outline" icon={<Ban />} disabled={saving.isSaving} className="sm:mr-auto">
              Cancelar OS
            </Button>
          }
          title="Confirmar cancelamento"
          description={`Deseja realmente cancelar a Ordem de Serviço nº ${order.numero}?`}
          confirmText="Cancelar OS"
          cancelText="Voltar"
          variant="destructive"
          onConfirm={() => changeTo('cancelada')}
        />
      )}
      {steps.map(({ to, label, icon: Icon }, place) => (
        <Button
          key={to}
          variant={place === steps.length - 1 ? 'primary' : 'secondary'}
          icon={<Icon />}
          busy={saving.isSaving && 'Processando...'}
          onClick={() => changeTo(to)}
        >
          {label}
        </Button>
      ))}
      {onFaturarNoCaixa && isBillableServiceOrder(order) && (
        <Button variant="primary" icon={<HandCoins />} onClick={() => onFaturarNoCaixa(order)}>
          Faturar no Caixa
        </Button>
      )}
    </>
  );
}

function stepsFrom(status: OrdemServicoStatus) {
  const steps = [
    { to: 'andamento', label: status === 'pausada' ? 'Retomar' : 'Iniciar Execução', icon: Play },
    { to: 'pausada', label: 'Pausar', icon: Pause },
    { to: 'concluida', label: 'Concluir OS', icon: CircleCheck },
  ] as const;
  return steps.filter(({ to }) => canChangeStatus(status, to));
}
