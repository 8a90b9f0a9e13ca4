/*
 * Draws a customer as a card: a band with name and CPF, the contact, the account with its
 * balances, the use of the credit limit and a grid of buttons. The parts only read the customer;
 * what a press does comes from `actions`, which also supplies the icons. Some actions sit beside
 * the figure they concern, such as the charge next to the open amount, and the others at the foot
 * of the card.
 */
import { Plus, User } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCpfDisplay, formatPhoneDisplay } from '../../data/cpf-and-phone.ts';
import { formatCurrency } from '../../data/money.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import type { Action } from '../../shell/page/action.tsx';
import { SelectionBox } from '../../shell/page/selection-box.tsx';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { Tone } from '../../shell/ui/tone.ts';
import type { Cliente } from '../cliente-record.ts';
import { limitUse } from './limit-use.ts';
import type { CustomerActions } from './use-customer-actions.ts';

interface CustomerCardProps {
  customer: Cliente;
  actions: CustomerActions;
  /**
   * Without it the card has no selection box and is never outlined.
   */
  selection?: RowSelection<Cliente>;
}

/**
 * The browser skips drawing cards that are out of view. The 26rem stand in for the height of one
 * not drawn yet, so the scrollbar stays about right in a long list.
 */
export function CustomerCard({ customer, actions, selection }: CustomerCardProps) {
  return (
    <article
      aria-label={customer.nome}
      className={classes(
        'flex flex-col rounded-card bg-surface shadow-card [contain-intrinsic-size:auto_26rem] [content-visibility:auto]',
        selection?.has(customer) && 'outline-2 -outline-offset-1 outline-accent',
      )}
    >
      <Band customer={customer} selection={selection} />
      <div className="flex-1 px-3 py-2">
        <Contact customer={customer} chat={actions.chat} />
        <Account customer={customer} actions={actions} />
        <LimitBar customer={customer} />
      </div>
      <Buttons customer={customer} actions={actions} />
    </article>
  );
}

/** Its colour tells a debt. */
function Band({ customer, selection }: Omit<CustomerCardProps, 'actions'>) {
  // Only a balance above zero is a debt; zero or less keeps the plain look.
  const hasDebt = customer.saldo_devedor > 0;
  return (
    <div
      className={classes(
        'flex items-center gap-2.5 rounded-t-card border-b py-2 pr-1 pl-3',
        hasDebt ? 'border-transparent bg-warning-soft text-warning-ink' : 'border-line text-ink-muted',
      )}
    >
      <span
        className={classes(
          'flex size-10 shrink-0 items-center justify-center rounded-control',
          hasDebt ? 'bg-surface' : 'bg-sunken',
        )}
      >
        <User className="size-5" />
      </span>
      <div className="min-w-0 flex-1">
        <h2 className="truncate font-semibold text-ink" title={customer.nome}>
          {customer.nome}
        </h2>
        <p className="text-xs text-ink-muted tabular-nums">{formatCpfDisplay(customer.cpf)}</p>
      </div>
      {selection && <SelectionBox selection={selection} row={customer} />}
    </div>
  );
}

function Contact({ customer: { email, telefone }, chat }: { customer: Cliente; chat: Action }) {
  const isOffline = useOfflineMode();
  // Being offline outranks the action's own reason. `chat.disabled` may be a text or a bare flag:
  // both disable the button, but only a text replaces the usual tooltip.
  const obstacle = isOffline ? 'Disponivel apenas com conexao com o servidor' : chat.disabled;
  return (
    <dl className="space-y-1 border-b border-line pb-2">
      <div>
        <dt className="text-xs text-ink-muted">Email</dt>
        <dd className={classes('truncate', !email && 'text-ink-faint')} title={email ?? undefined}>
          {email || 'Não informado'}
        </dd>
      </div>
      <div>
        <dt className="text-xs text-ink-muted">Telefone</dt>
        <dd className="flex flex-wrap items-center justify-between gap-x-1">
          <span className={classes(!telefone && 'text-ink-faint')}>{formatPhoneDisplay(telefone)}</span>
          <Button
            size="sm"
            className="px-2 text-xs"
            icon={<chat.icon />}
            title={typeof obstacle === 'string' ? obstacle : 'Chamar no WhatsApp'}
            disabled={Boolean(obstacle)}
            onClick={chat.run}
          >
            Mandar mensagem
            {isOffline && <span className="rounded-badge bg-surface px-1 text-2xs">Off</span>}
          </Button>
        </dd>
      </div>
    </dl>
  );
}

/**
 * A limit of zero or less reads "Não definido" instead of an amount. The charge button disappears
 * when its action is hidden, while the one for adding credit is there whatever the balance.
 */
function Account({ customer, actions: { charge, credit } }: Omit<CustomerCardProps, 'selection'>) {
  const { limite_devedor, saldo_devedor, saldo_credito } = customer;
  return (
    <dl className="pt-1">
      <AccountLine label="Limite">
        <span className={classes('money px-2', limite_devedor <= 0 && 'text-ink-faint')}>
          {limite_devedor > 0 ? formatCurrency(limite_devedor) : 'Não definido'}
        </span>
      </AccountLine>
      <AccountLine label="Em Aberto">
        <Balance reais={saldo_devedor} tone="warning" />
        {!charge.hidden && (
          <Button
            size="sm"
            className="px-2 text-xs"
            icon={<charge.icon />}
            title="Enviar cobrança do valor em aberto pelo WhatsApp"
            onClick={charge.run}
          >
            Cobrar
          </Button>
        )}
      </AccountLine>
      <AccountLine label="Crédito">
        <Balance reais={saldo_credito} tone="success" />
        <IconButton label="Adicionar crédito" size="sm" variant="secondary" onClick={credit.run}>
          <Plus />
        </IconButton>
      </AccountLine>
    </dl>
  );
}

/** The amounts stand in one column, their buttons at the card's edge. */
function AccountLine({ label, children }: { label: string; children: ReactNode }) {
  // The fixed height and label width keep the lines aligned whether or not they carry a button.
  return (
    <div className="flex h-9 items-center">
      <dt className="w-19 shrink-0 text-ink-muted">{label}</dt>
      <dd className="flex min-w-0 flex-1 items-center justify-between gap-1">{children}</dd>
    </div>
  );
}

/**
 * `tone` applies only above zero, so an empty balance stays neutral and in normal weight.
 */
function Balance({ reais, tone }: { reais: number; tone: Tone }) {
  return (
    <Badge tone={reais > 0 ? tone : 'neutral'} className={classes('money text-sm', reais > 0 && 'font-semibold')}>
      {formatCurrency(reais)}
    </Badge>
  );
}

function LimitBar({ customer }: { customer: Cliente }) {
  // The text may go past 100% but the bar may not: a use of 130 reads "130%" over a full bar.
  const { percent, level } = limitUse(customer);
  return (
    <div className="mt-1">
      <p className="flex justify-between text-xs text-ink-muted">
        Uso do limite <span className="tabular-nums">{Math.round(percent)}%</span>
      </p>
      <div className="mt-1 h-1.5 overflow-hidden rounded-full bg-sunken">
        <div className={classes('h-full', barColours[level])} style={{ width: `${Math.min(percent, 100)}%` }} />
      </div>
    </div>
  );
}

/**
 * Has to name each level that `limitUse` can give, or the bar would have no colour.
 */
const barColours = { none: 'bg-sunken', low: 'bg-success', medium: 'bg-warning', high: 'bg-danger' };

/** They stay enabled offline, where an action that needs the server says so itself. */
function Buttons({ customer, actions }: Omit<CustomerCardProps, 'selection'>) {
  // Stands apart from the grid's list because it asks first: the button only opens the question,
  // and `run` is called once that is confirmed.
  const { remove } = actions;
  return (
    <div className="mt-1 grid grid-cols-2 border-t border-line p-1">
      {buttons.map(({ name, label, tip }) => {
        // Renamed with a capital because JSX takes a lower-case tag for an HTML element.
        const { icon: Icon, run } = actions[name];
        return (
          <Button key={name} variant="quiet" className={buttonLook} icon={<Icon />} title={tip} onClick={run}>
            {label}
          </Button>
        );
      })}
      <ConfirmDialog
        title="Confirmar exclusão"
        description={`Deseja remover o cliente "${customer.nome}"?`}
        confirmText="Excluir"
        variant="destructive"
        onConfirm={remove.run}
        trigger={
          <Button
            variant="quiet"
            className={classes(buttonLook, 'hover:bg-danger-soft hover:text-danger-ink')}
            icon={<remove.icon />}
          >
            {remove.label}
          </Button>
        }
      />
    </div>
  );
}

const buttonLook = 'justify-start px-2 md:h-8';

/**
 * Drawn in this order, two to a row, with the delete button after them. The labels are set here,
 * shortened to fit, and the tooltips spell them out; `edit` needs none. `name` must be a key of
 * `CustomerActions`, so a renamed action shows up as a type error.
 */
const buttons: { name: keyof CustomerActions; label: string; tip?: string }[] = [
  { name: 'edit', label: 'Editar' },
  { name: 'sales', label: 'Hist. Vendas', tip: 'Histórico de Vendas' },
  { name: 'debtPayments', label: 'Abatimentos', tip: 'Histórico de Abatimentos' },
  { name: 'creditHistory', label: 'Hist. Crédito', tip: 'Histórico de Crédito' },
  { name: 'pending', label: 'Pendentes', tip: 'Vendas Pendentes' },
];
