import { useQuery } from '@tanstack/react-query';
import { Wrench } from 'lucide-react';
import { formatDateBR } from '../../data/dates.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { AparelhoInfoBox } from '../aparelho-info-box.tsx';
import { PrintButton, usePrinting } from '../details/print-button.tsx';
import { RecordFacts, WrittenText } from '../details/record-facts.tsx';
import { SavedLines } from '../details/saved-lines.tsx';
import { SavedTotals } from '../details/saved-totals.tsx';
import { documentOfServiceOrder } from '../document/document-of-service-order.ts';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { ordemServicoQuery } from '../ordens-servico.ts';
import { calendarDay, formatCriadoEm } from '../quote-dates.ts';
import { isActiveServiceOrder, isBillableServiceOrder } from './ordem-servico-rules.ts';
import { ServiceOrderFooter } from './service-order-footer.tsx';
import {
  serviceOrderPriorityBadgeClass,
  serviceOrderPriorityLabel,
  serviceOrderStatusBadgeClass,
  serviceOrderStatusLabel,
} from './service-order-status.ts';

interface OrdemServicoDetailModalProps {
  id: string;
  /** The order as a list has it, shown until all of it has been read. */
  listed?: OrdemServico;
  onClose: () => void;
  /** Absent where orders aren't billed. */
  onFaturarNoCaixa?: (order: OrdemServico) => void;
}

/** One service order, with the next steps of its work. Open while it is mounted. */
export function OrdemServicoDetailModal({ id, listed, onClose, onFaturarNoCaixa }: OrdemServicoDetailModalProps) {
  const query = useQuery(ordemServicoQuery(id));
  const printing = usePrinting();
  const read = query.data;
  const order = read ?? listed;
  const hasFooter = order && (isActiveServiceOrder(order) || (onFaturarNoCaixa && isBillableServiceOrder(order)));

  return (
    <FormModal
      isOpen
      onClose={onClose}
      headerIcon={<Wrench />}
      title={order ? `OS ${order.numero}` : 'Ordem de Serviço'}
      subtitle={order && `Detalhes da ordem de serviço de ${order.cliente_nome || 'Cliente não informado'}`}
      headerActions={
        <PrintButton
          printing={printing}
          failure="Falha ao imprimir OS"
          print={read && (() => documentOfServiceOrder(read).imprimir())}
        />
      }
      hideActions={!hasFooter}
      customFooter={
        order && <ServiceOrderFooter order={order} onChanged={onClose} onFaturarNoCaixa={onFaturarNoCaixa} />
      }
    >
      <div className="space-y-4">
        {order && <OrderFacts order={order} />}
        <SavedLines itens={read && (read.itens ?? [])} query={query} texts={texts} />
        {read && (
          <div className="grid items-start gap-4 md:grid-cols-2">
            <div className="space-y-3">
              <WrittenText label="Forma de Pagamento">{paymentOf(read)}</WrittenText>
              <WrittenText label="Observações">{read.observacoes}</WrittenText>
              {read.observacoes_internas && (
                <div className="rounded-card bg-warning-soft px-4 py-2.5 text-warning-ink">
                  <WrittenText label="Observações Internas">{read.observacoes_internas}</WrittenText>
                </div>
              )}
            </div>
            <SavedTotals stored={read} />
          </div>
        )}
        {order?.venda_id && <Notice tone="success">Essa ordem já foi finalizada e faturada no caixa.</Notice>}
      </div>
    </FormModal>
  );
}

const texts = {
  title: 'Itens da Ordem de Serviço',
  loading: 'Carregando detalhes da ordem de serviço...',
  failed: 'Não foi possível carregar a ordem de serviço.',
  empty: 'Nenhum item encontrado nesta ordem de serviço.',
};

function OrderFacts({ order }: { order: OrdemServico }) {
  const { status, prioridade, prazo_entrega, veiculo_nome, veiculo_placa, veiculo_cor, diagnostico } = order;
  const hasVehicle = veiculo_nome || veiculo_placa || veiculo_cor;
  return (
    <>
      <RecordFacts
        facts={[
          ['Cliente', order.cliente_nome || '—'],
          ['Status', <Badge className={serviceOrderStatusBadgeClass(status)}>{serviceOrderStatusLabel(status)}</Badge>],
          [
            'Prioridade',
            <Badge className={serviceOrderPriorityBadgeClass(prioridade)}>
              {serviceOrderPriorityLabel(prioridade)}
            </Badge>,
          ],
          ['Colaborador', order.colaborador_nome || '—'],
          ['Criado em', formatCriadoEm(order.criado_em) || 'Não definido'],
          ['Prazo', prazo_entrega && formatDateBR(calendarDay(prazo_entrega))],
        ]}
      />
      {(hasVehicle || diagnostico) && (
        <section className="space-y-2 rounded-card bg-canvas p-4">
          {hasVehicle && (
            <WrittenText label="Veículo">
              {`${veiculo_nome || '—'} • Placa: ${veiculo_placa || '—'} • Cor: ${veiculo_cor || '—'}`}
            </WrittenText>
          )}
          <WrittenText label="Diagnóstico">{diagnostico}</WrittenText>
        </section>
      )}
      <AparelhoInfoBox registro={order} />
    </>
  );
}

function paymentOf({ forma_pagamento_nome, parcelas }: OrdemServico): string {
  return [forma_pagamento_nome, parcelas && `${parcelas}x`].filter(Boolean).join(' • ');
}
