import { type KeyboardEvent, type ReactNode, useId } from 'react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { PaymentMethodIcon } from '../../shell/payment-method-icon.tsx';
import { StatusDot } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { MoneyTextField } from '../../shell/ui/fields/money-text-field.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { withoutGatewayName } from '../verification/gateway-texts.ts';
import { carriesFee, GATEWAY_FEE_TEXTS, isActive } from './payment-method-rules.ts';
import type { PaymentMethodsTab } from './use-payment-methods-settings.ts';

interface MethodProps {
  method: FormaPagamento;
  tab: PaymentMethodsTab;
}

export function InStoreMethodCard({ method, tab }: MethodProps) {
  const isOn = isActive(method);
  return (
    <MethodCard
      method={method}
      isOn={isOn}
      fee={
        carriesFee(method) ? <FeeField method={method} tab={tab} /> : <FeeText label="Taxa por venda" text="Sem taxa" />
      }
    >
      <Switch
        checked={isOn}
        disabled={tab.isBusyBeside(method)}
        aria-disabled={tab.isSwitching}
        onCheckedChange={(isWanted) => tab.switchInStore(method, isWanted)}
        className="w-full flex-row-reverse justify-between"
      >
        {isOn ? 'Habilitado no caixa' : 'Desabilitado no caixa'}
      </Switch>
    </MethodCard>
  );
}

export function OnlineMethodCard({ method, tab }: MethodProps) {
  const isOn = Boolean(method.ativo_online);
  return (
    <MethodCard
      method={method}
      isOn={isOn}
      fee={<FeeText label="Taxa do gateway" text={GATEWAY_FEE_TEXTS[method.codigo] ?? '—'} />}
    >
      {isOn ? 'Habilitado online' : 'Desabilitado online'}
      <Button
        size="sm"
        disabled={tab.isBusyBeside(method)}
        aria-disabled={tab.isSwitching}
        onClick={() => tab.switchOnline(method, !isOn)}
      >
        {isOn ? 'Desativar' : 'Ativar'}
      </Button>
    </MethodCard>
  );
}

interface MethodCardProps {
  method: FormaPagamento;
  isOn: boolean;
  /** Shown while the method is on. Its room stays, so that the switch doesn't move under the pointer. */
  fee: ReactNode;
  /** The footer. */
  children: ReactNode;
}

function MethodCard({ method, isOn, fee, children }: MethodCardProps) {
  const name = withoutGatewayName(method.nome);
  const description = withoutGatewayName(method.descricao || method.codigo);
  return (
    <article aria-label={name} className="flex min-w-0 flex-col gap-2 rounded-card bg-canvas px-4 pt-3 pb-1">
      <header className="flex items-center gap-3">
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-surface text-ink-muted">
          <PaymentMethodIcon iconClass={method.icon_classe} />
        </span>
        <div className="min-w-0 flex-1">
          <div className="flex items-center justify-between gap-2">
            <h3 className="truncate font-semibold" title={name}>
              {name}
            </h3>
            <StatusDot tone={isOn ? 'success' : 'neutral'}>{isOn ? 'Ativo' : 'Inativo'}</StatusDot>
          </div>
          <p className="truncate text-xs text-ink-muted" title={description}>
            {description}
          </p>
        </div>
      </header>
      <div className="min-h-10 grow">{isOn && fee}</div>
      <footer className="flex h-12 items-center justify-between gap-2 border-t border-line">{children}</footer>
    </article>
  );
}

function FeeText({ label, text }: { label: string; text: string }) {
  return (
    <p className="flex h-10 items-center justify-between gap-2">
      <span className="text-ink-muted">{label}</span>
      <span className="money font-medium">{text}</span>
    </p>
  );
}

function FeeField({ method, tab }: MethodProps) {
  const id = useId();
  const { text, kind } = tab.feeOf(method);
  const error = tab.form.errors[method.codigo];
  const field = {
    id,
    value: text ?? '',
    onKeyDown: ({ key, repeat }: KeyboardEvent) => key === 'Enter' && !repeat && tab.saveFee(method),
  };
  return (
    <>
      <div className="flex items-center gap-2">
        <label htmlFor={id} className="grow leading-4 text-ink-muted">
          Taxa por venda
        </label>
        {method.codigo === 'pix' && (
          <ViewSwitch
            label="Tipo da taxa"
            choices={FEE_KINDS}
            value={kind}
            onValueChange={(chosen) => tab.changeFee(method, { kind: chosen })}
            className="shrink-0 *:px-2"
          />
        )}
        <div className="w-24 shrink-0">
          {kind === 'fixo' ? (
            <MoneyTextField
              {...field}
              onValueChange={(typed) => tab.changeFee(method, { text: typed })}
              className="pr-2 pl-8"
            />
          ) : (
            <TextField
              {...field}
              inputMode="decimal"
              placeholder="0.00"
              aria-invalid={Boolean(error)}
              aria-describedby={error ? `${id}-error` : undefined}
              action={<span className="pr-2 text-ink-faint">%</span>}
              onChange={({ target: { value } }) => FEE_TYPING.test(value) && tab.changeFee(method, { text: value })}
              className="pr-8 text-right"
            />
          )}
        </div>
      </div>
      {error && (
        <p id={`${id}-error`} className="mt-1.5 text-right text-xs font-medium text-danger-ink">
          {error}
        </p>
      )}
    </>
  );
}

const FEE_KINDS = [
  { value: 'percentual', label: '%' },
  { value: 'fixo', label: 'R$' },
] as const;

/** A number on its way, with a comma or a point. */
const FEE_TYPING = /^\d*[.,]?\d*$/;
