import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { Radio, RadioMark } from '../bag/checkout-rows.tsx';

interface PaymentOptionTileProps {
  icone: ReactNode;
  titulo: string;
  descricao: string;
  selecionada: boolean;
  desabilitada?: boolean;
  onClick: () => void;
}

export function PaymentOptionTile({
  icone,
  titulo,
  descricao,
  selecionada,
  desabilitada = false,
  onClick,
}: PaymentOptionTileProps) {
  return (
    <Radio
      ativo={selecionada}
      desabilitado={desabilitada}
      onClick={onClick}
      className={classes(
        'flex min-h-16 w-full items-center gap-3 rounded-card border px-3 py-2 disabled:border-line disabled:bg-sunken disabled:text-ink-faint',
        selecionada
          ? 'border-(--delivery-primary) bg-(--delivery-primary-soft) ring-1 ring-(--delivery-primary)'
          : 'border-line-strong bg-surface hover:bg-canvas',
      )}
    >
      <span className="shrink-0 [&>svg]:size-5">{icone}</span>
      <span className="min-w-0 flex-1">
        <span className="block font-medium">{titulo}</span>
        <span className={classes('block text-xs', !desabilitada && 'text-ink-muted')}>{descricao}</span>
      </span>
      <RadioMark ativo={selecionada} />
    </Radio>
  );
}
