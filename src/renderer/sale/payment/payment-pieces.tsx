import { UserRound } from 'lucide-react';
import type { ComponentProps, ReactNode } from 'react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { formatCentavos } from '../../data/money.ts';
import { CachedImage } from '../../shell/cached-image.tsx';
import { PaymentMethodIcon } from '../../shell/payment-method-icon.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { control } from './payment-controls.ts';
import type { PayingCustomer } from './payment-dialog-props.ts';

/** One of a row of values; `aria-pressed` marks the chosen one. */
export function OptionButton({ className, ...props }: ComponentProps<'button'>) {
  return (
    <button
      type="button"
      {...props}
      className={classes(
        'money h-10 rounded-control bg-sunken font-medium transition-colors hover:bg-accent-soft hover:text-accent-ink focus:bg-accent-soft focus:text-accent-ink aria-pressed:bg-accent aria-pressed:text-white',
        className,
      )}
    />
  );
}

/** For the header of a payment; null while it isn't known. */
export function TotalToPay({ centavos }: { centavos: number | null }) {
  return (
    <p className="shrink-0 text-right text-xs text-ink-muted">
      Total a pagar
      <output aria-label="Total a pagar" className="money block text-2xl leading-7 font-semibold text-ink">
        {centavos === null ? '—' : formatCentavos(centavos)}
      </output>
    </p>
  );
}

export function ChangeBox({ centavos }: { centavos: number }) {
  return (
    <div
      className={classes(
        'flex items-baseline justify-between rounded-card px-5 py-3 transition-colors',
        centavos > 0 ? 'bg-success-soft text-success-ink' : 'bg-canvas text-ink-muted',
      )}
    >
      <span className="text-lg font-medium">Troco:</span>
      <output aria-label="Troco" className="money text-total">
        {formatCentavos(centavos)}
      </output>
    </div>
  );
}

export function ChosenMethod({ method, code }: { method: FormaPagamento | undefined; code: string }) {
  return (
    <Chosen
      icon={<PaymentMethodIcon iconClass={method?.icon_classe} />}
      caption="Forma selecionada"
      name={method?.nome ?? code}
    />
  );
}

export function ChosenCustomer({ customer, onChange }: { customer: PayingCustomer; onChange?: () => void }) {
  const photo = (
    <CachedImage
      url={customer.url_foto}
      alt=""
      className="size-full rounded-full object-cover"
      fallback={<UserRound className="size-5" />}
    />
  );
  return (
    <Chosen icon={photo} caption="Cliente selecionado" name={customer.nome || 'Cliente'}>
      {onChange && (
        <Button {...control('change-customer')} onClick={onChange}>
          Trocar
        </Button>
      )}
    </Chosen>
  );
}

export function MissingCustomer({ notice, onPick }: { notice: string; onPick?: () => void }) {
  return (
    <div className="flex flex-col items-start gap-3 rounded-card bg-warning-soft p-4">
      <p role="status" className="font-medium text-warning-ink">
        {notice}
      </p>
      {onPick && (
        <Button {...control('pick-customer')} icon={<UserRound />} onClick={onPick}>
          Selecionar cliente
        </Button>
      )}
    </div>
  );
}

function Chosen({
  icon,
  caption,
  name,
  children,
}: {
  icon: ReactNode;
  caption: string;
  name: string;
  children?: ReactNode;
}) {
  return (
    <div className="flex items-center gap-3">
      <span className="flex size-10 shrink-0 items-center justify-center rounded-full bg-sunken text-ink-muted">
        {icon}
      </span>
      <div className="min-w-0 flex-1">
        <p className="text-xs text-ink-muted">{caption}</p>
        <p className="truncate text-base font-semibold" title={name}>
          {name}
        </p>
      </div>
      {children}
    </div>
  );
}
