/*
 * Shows the customer's name, initials and status, followed by the phone number and e-mail address
 * where there are any. Everything is derived from the appointment on each render and no state is
 * kept. The phone row depends on `telefone`, and its chat link also on what `customerChatLink`
 * returns, so a number can be shown and copied without offering a chat.
 */
import { Copy, Mail, MessageCircle, Phone } from 'lucide-react';
import { phoneText } from '../../customers/picker/picker-texts.ts';
import { copyText } from '../../data/copy-text.ts';
import { userInitials } from '../../shell/sidebar/user-initials.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { iconButtonClasses } from '../../shell/ui/button-classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { type Agendamento, customerNames } from '../agendamento-record.ts';
import { customerChatLink, statusBadge } from './appointment-details-rules.ts';

/** Whose appointment it is, and the ways to reach them. */
export function CustomerBlock({ agendamento }: { agendamento: Agendamento }) {
  const { cliente, status } = agendamento;
  const { telefone, email } = cliente;
  // Taken from the whole appointment rather than from `cliente`, and used for both the initials
  // and the heading, so that the two agree.
  const nome = customerNames(agendamento);
  const badge = statusBadge(status);
  const chat = customerChatLink(telefone);

  async function copyPhone() {
    // Copies the number as it is stored, not as `phoneText` shows it. The empty text is there for
    // the type: the button that calls this is rendered only when there is a number. A false answer
    // from `copyText` leads to the error toast, so success is announced only after the copy is
    // done.
    if (await copyText(telefone ?? '')) {
      toast.success('Telefone copiado!', 'O número foi copiado para a área de transferência.');
    } else toast.error('Erro', 'Não foi possível copiar o telefone.');
  }

  return (
    <section aria-label="Cliente" className="flex gap-3 rounded-card bg-canvas p-4">
      <span className="flex size-12 shrink-0 items-center justify-center rounded-full bg-accent-soft text-base font-semibold text-accent-ink">
        {userInitials(nome)}
      </span>
      <div className="min-w-0 flex-1">
        <p className="flex flex-wrap items-center gap-x-2 gap-y-1">
          <span className="text-base font-semibold wrap-anywhere">{nome}</span>
          <Badge tone={badge.tone}>{badge.text}</Badge>
        </p>
        {telefone && (
          <div className="flex min-h-10 items-center gap-1">
            <Phone className="size-4 shrink-0 text-ink-muted" />
            <span className="mx-1">{phoneText(telefone)}</span>
            {chat && (
              <a
                href={chat}
                target="_blank"
                rel="noopener noreferrer"
                aria-label="Chamar no WhatsApp"
                title="Chamar no WhatsApp"
                className={iconButtonClasses('quiet', 'md')}
              >
                <MessageCircle />
              </a>
            )}
            <IconButton label="Copiar telefone" onClick={copyPhone}>
              <Copy />
            </IconButton>
          </div>
        )}
        {email && (
          <p className="flex items-center gap-2">
            <Mail className="size-4 shrink-0 text-ink-muted" />
            <span className="truncate" title={email}>
              {email}
            </span>
          </p>
        )}
      </div>
    </section>
  );
}
