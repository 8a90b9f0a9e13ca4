/*
 * Sets out the small marks of the interface side by side for comparison: badges and status dots in
 * their tones, header metrics in their colours, sums of money in three sizes, key caps and the
 * brand mark. It is all fixed content without state, and Group gives the later parts their
 * captions.
 */
import { Boxes, Check } from 'lucide-react';
import type { ReactNode } from 'react';
import { Amount } from '../amount.tsx';
import { Badge, StatusDot } from '../badge.tsx';
import { CashRegister } from '../cash-register.tsx';
import { KeyCap } from '../key-cap.tsx';
import { MetricBadge, type MetricColor } from '../metric-badge.tsx';
import { Sample } from './sample.tsx';

/**
 * The three sums are the same amount: Amount gets 18755 cents, and the two larger ones are written
 * out as R$ 187,55.
 */
export function TonesSample() {
  return (
    <Sample title="Selos e estados" className="lg:col-span-4">
      <div className="flex flex-wrap gap-1.5">
        <Badge>Neutro</Badge>
        <Badge tone="accent">Em uso</Badge>
        <Badge tone="success">
          <Check />
          Pago
        </Badge>
        <Badge tone="warning">Estoque baixo</Badge>
        <Badge tone="danger">Vencido</Badge>
        <Badge tone="violet">Mensal</Badge>
      </div>
      <div className="mt-3 flex flex-wrap gap-4">
        <StatusDot>Estoque adequado</StatusDot>
        <StatusDot tone="warning">Sessao off</StatusDot>
        <StatusDot tone="danger">Offline</StatusDot>
      </div>
      <Group title="Métricas do cabeçalho">
        <div className="flex flex-wrap gap-1">
          <MetricBadge icon={<Boxes />}>248 produtos</MetricBadge>
          {metricColors.map((color) => (
            <MetricBadge key={color} color={color}>
              {color}
            </MetricBadge>
          ))}
        </div>
      </Group>
      <Group title="Valores: na linha, no cartão, o da tela">
        <div className="flex flex-wrap items-baseline gap-x-6">
          <span className="text-base font-semibold">
            <Amount centavos={18755} />
          </span>
          <span className="money text-xl font-semibold">R$ 187,55</span>
          <span className="money text-total">R$ 187,55</span>
        </div>
      </Group>
      <Group title="Teclas e marca">
        <div className="flex items-center gap-2">
          <KeyCap>F2</KeyCap>
          <KeyCap>Esc</KeyCap>
          <span className="ml-2 flex size-10 items-center justify-center rounded-control bg-accent text-white">
            <CashRegister className="size-6" />
          </span>
        </div>
      </Group>
    </Sample>
  );
}

/**
 * A caption over its content inside the one card, with space above to part it from the group
 * before.
 */
function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="mt-5">
      <p className="mb-2 text-xs text-ink-muted">{title}</p>
      {children}
    </div>
  );
}

/**
 * Each name is the badge's colour, its text and its React key, so none may appear twice. The type
 * rejects an unknown colour but does not notice one left out.
 */
const metricColors: MetricColor[] = ['slate', 'green', 'emerald', 'orange', 'amber', 'blue', 'indigo', 'purple', 'red'];
