import { MapPin } from 'lucide-react';
import { useMemo, useState } from 'react';
import type { HorarioFuncionamento } from '../../../data/company/horarios-funcionamento-record.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { StorefrontDialogFrame } from '../kit/storefront-dialog-frame.tsx';
import { LayerBody, LayerTitle } from '../kit/storefront-layer.tsx';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSecondaryButton } from '../kit/storefront-secondary-button.tsx';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { buildDeliverySlots, type DeliverySlotDay, formatSlotRange } from './delivery-slots.ts';

interface DeliveryTimePickerProps extends OpenTimePickerProps {
  open: boolean;
}

interface OpenTimePickerProps {
  tipoEntrega: 'entrega' | 'retirar';
  enderecoPrincipal: string;
  enderecoSecundario?: string;
  horariosFuncionamento: readonly HorarioFuncionamento[];
  tempoEntregaMinutos?: number;
  /** How long an order takes that is placed now. */
  esperaMinutos?: number;
  /** The slot in use; empty for none. */
  value: string;
  onClose: () => void;
  onClear: () => void;
  onConfirm: (slot: string) => void;
}

/** On which day and in which window the order shall come. Only its buttons close it. */
export function DeliveryTimePicker({ open, ...props }: DeliveryTimePickerProps) {
  return open && <OpenTimePicker {...props} />;
}

function OpenTimePicker({
  tipoEntrega,
  enderecoPrincipal,
  enderecoSecundario = '',
  horariosFuncionamento,
  tempoEntregaMinutos,
  esperaMinutos,
  value,
  onClose,
  onClear,
  onConfirm,
}: OpenTimePickerProps) {
  const { dias, duracao } = useMemo(
    () => buildDeliverySlots(horariosFuncionamento, tempoEntregaMinutos, new Date(), esperaMinutos),
    [horariosFuncionamento, tempoEntregaMinutos, esperaMinutos],
  );
  const [chosenSlot, setChosenSlot] = useState(value);
  const [chosenDay, setChosenDay] = useState(value.slice(0, 'yyyy-mm-dd'.length));
  const day = dias.find(({ key }) => key === chosenDay) ?? dias[0];
  // What can't be seen can't be confirmed.
  const slot = day?.slots.includes(chosenSlot) ? chosenSlot : '';

  function showDay({ key, slots }: DeliverySlotDay) {
    setChosenDay(key);
    if (!slots.includes(chosenSlot)) setChosenSlot(slots[0] ?? '');
  }

  return (
    <StorefrontDialogFrame open onVoltar={onClose} className="sm:max-w-xl">
      <header className="flex h-14 shrink-0 items-center justify-between gap-2 border-b border-line px-2">
        <StorefrontTextButton onClick={onClose}>Voltar</StorefrontTextButton>
        <LayerTitle className="truncate text-base font-semibold">Entrega agendada</LayerTitle>
        {value ? (
          <StorefrontTextButton onClick={onClear}>Limpar</StorefrontTextButton>
        ) : (
          <StorefrontTextButton onClick={onClose}>Fechar</StorefrontTextButton>
        )}
      </header>
      <LayerBody className="flex flex-col gap-4 p-4">
        <p className="text-ink-muted">Escolha o dia e o horário para receber seu pedido</p>
        <div className="flex items-start gap-3 rounded-card bg-canvas p-3">
          <MapPin className="mt-0.5 size-5 shrink-0 text-(--delivery-primary)" />
          <div className="min-w-0 wrap-anywhere">
            <p className="text-xs text-ink-muted">
              {tipoEntrega === 'retirar' ? 'Retirar na loja' : 'Entregar no endereço'}
            </p>
            <p className="font-medium">{enderecoPrincipal || 'Endereço não informado'}</p>
            {enderecoSecundario && <p className="text-ink-muted">{enderecoSecundario}</p>}
          </div>
        </div>
        {dias.length > 0 && (
          <fieldset className="grid grid-cols-2 gap-2 sm:grid-cols-4">
            <legend className="sr-only">Dia</legend>
            {dias.map((offered) => (
              <button
                key={offered.key}
                type="button"
                aria-pressed={offered === day}
                onClick={() => showDay(offered)}
                className={classes(
                  'flex flex-col items-center rounded-card border px-2 py-2.5',
                  offered === day
                    ? 'border-(--delivery-primary) bg-(--delivery-primary-soft) outline-1 outline-(--delivery-primary)'
                    : 'border-line-strong hover:bg-canvas',
                )}
              >
                <span className="text-xl font-semibold">{offered.labelNumero}</span>
                <span className="font-medium">{offered.labelDia}</span>
                <span className="text-xs text-success-ink">Grátis</span>
              </button>
            ))}
          </fieldset>
        )}
        {day && (
          <fieldset className="flex flex-col gap-2">
            <legend className="sr-only">Horário</legend>
            {day.slots.map((offered) => (
              <label
                key={offered}
                className={classes(
                  'flex min-h-12 shrink-0 cursor-pointer items-center gap-3 rounded-card border px-4',
                  offered === slot ? 'border-(--delivery-primary) bg-(--delivery-primary-soft)' : 'border-line-strong',
                )}
              >
                <span className="flex-1 text-base font-medium tabular-nums">
                  {formatSlotRange(new Date(offered), duracao)}
                </span>
                <span className="text-xs text-success-ink">Grátis</span>
                <input
                  type="radio"
                  name="janela"
                  checked={offered === slot}
                  onChange={() => setChosenSlot(offered)}
                  className="size-5 accent-(--delivery-primary)"
                />
              </label>
            ))}
          </fieldset>
        )}
      </LayerBody>
      <footer className="flex shrink-0 flex-col gap-2 border-t border-line px-4 pt-3 pb-[max(1rem,env(safe-area-inset-bottom))]">
        <StorefrontPrimaryButton desabilitado={!slot} onClick={() => onConfirm(slot)}>
          Confirmar
        </StorefrontPrimaryButton>
        <StorefrontSecondaryButton onClick={onClose}>Cancelar</StorefrontSecondaryButton>
      </footer>
    </StorefrontDialogFrame>
  );
}
