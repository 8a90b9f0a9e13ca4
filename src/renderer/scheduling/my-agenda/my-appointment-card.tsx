/*
 * Draws one appointment as a card: a large button with the customer, status, start, service,
 * professional and price, and below it a row of links to call or write to the customer. The card
 * keeps no data of its own; a tap on the upper part calls `onOpen`, and the parent decides what
 * opens. The links stand outside the button, since a link can't be nested in one and a tap on it
 * shouldn't open the details.
 */
import { MessageCircle, Phone } from 'lucide-react';
import { phoneText } from '../../customers/picker/picker-texts.ts';
import { onlyDigits } from '../../data/digits.ts';
import { whatsappChatLink } from '../../data/international-phone.ts';
import { formatCurrency } from '../../data/money.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { buttonClasses } from '../../shell/ui/button-classes.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { type Agendamento, appointmentStart, customerNames } from '../agendamento-record.ts';
import { appointmentStatusBadge } from './appointment-status-badge.ts';

/**
 * Counted in digits alone, so brackets, spaces and dashes don't help a number reach it. One with
 * eight digits keeps its call link but gets no WhatsApp link.
 */
const LEAST_PHONE_DIGITS = 10;

/**
 * A price of 0 is shown and only null leaves the line out. For the `tel:` link everything but
 * digits and plus signs is removed, while the text beside it is formatted by `phoneText`.
 */
export function MyAppointmentCard({ agendamento, onOpen }: { agendamento: Agendamento; onOpen: () => void }) {
  const { cliente, servico, colaborador, valor, status } = agendamento;
  const isNarrow = useMobileViewport();
  const badge = appointmentStatusBadge(status);
  return (
    <article className="overflow-hidden rounded-card bg-surface shadow-card">
      <button type="button" onClick={onOpen} className="block w-full p-4 text-left -outline-offset-2 hover:bg-canvas">
        <span className="flex items-start justify-between gap-2">
          <span className="min-w-0 text-base font-semibold wrap-anywhere">{customerNames(agendamento)}</span>
          <Badge className={badge.className}>{badge.text}</Badge>
        </span>
        <span className="block text-ink-muted first-letter:uppercase">
          {startText(appointmentStart(agendamento), isNarrow)}
        </span>
        <span className="mt-3 block space-y-1">
          <Fact name="Serviço:">{servico.nome}</Fact>
          <Fact name="Profissional:">{colaborador.nome}</Fact>
          {valor !== null && <Fact name="Valor:">{formatCurrency(valor)}</Fact>}
        </span>
      </button>
      {cliente.telefone && (
        <footer className="flex gap-2 border-t border-line p-2">
          <a href={`tel:${cliente.telefone.replace(/[^+\d]/g, '')}`} className={buttonClasses('quiet', 'md', 'flex-1')}>
            <Phone />
            {phoneText(cliente.telefone)}
          </a>
          {onlyDigits(cliente.telefone).length >= LEAST_PHONE_DIGITS && (
            <a
              href={whatsappChatLink(cliente.telefone)}
              target="_blank"
              rel="noopener noreferrer"
              className={buttonClasses('quiet', 'md', 'flex-1')}
            >
              <MessageCircle />
              WhatsApp
            </a>
          )}
        </footer>
      )}
    </article>
  );
}

/**
 * Made of spans shown as blocks because it stands inside a button, where HTML allows no paragraphs
 * or divs.
 */
function Fact({ name, children }: { name: string; children: string }) {
  return (
    <span className="block wrap-anywhere">
      <span className="text-ink-muted">{name}</span> <span className="font-medium">{children}</span>
    </span>
  );
}

/** "quarta-feira, 05 de março às 14:30"; on a phone "05/03 às 14:30". */
function startText(start: Date, isShort: boolean): string {
  // Only the day differs between the two forms; the time is the same in both.
  const day = (isShort ? shortDay : longDay).format(start);
  return `${day} às ${time.format(start)}`;
}

/**
 * No time zone is set on these three, so they show the device's local time. They are built once
 * and shared by all cards.
 */
const shortDay = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: '2-digit' });
const longDay = new Intl.DateTimeFormat('pt-BR', { weekday: 'long', day: '2-digit', month: 'long' });
const time = new Intl.DateTimeFormat('pt-BR', { hour: '2-digit', minute: '2-digit' });
