/*
 * Shows the top of a comanda's details: its number and status, a row of facts about guest and
 * table, and the buttons that act on it. What appears depends on the status, on the fields that
 * are filled and on the company's segment. The banner for a locked table is a component of its
 * own, which the parent places.
 */
import { useQuery } from '@tanstack/react-query';
import { Ban, Lock, LockOpen, MessageCircle, Pencil, ReceiptText } from 'lucide-react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { whatsappChatLink } from '../../data/international-phone.ts';
import { openOutside } from '../../data/open-outside.ts';
import { formatTimeHHmm } from '../../printing/receipt-dates.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { Comanda } from '../comanda-record.ts';
import { formatDayMonthTime } from '../day-month-time.ts';
import { isMonthlyRoom } from '../monthly-due-state.ts';
import { comandaStatusTone } from '../status-styles.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { PrintAccountButton } from './print-account-button.tsx';

interface ComandaDetailHeaderProps {
  comanda: Comanda;
  onEdit: () => void;
  onCancel: () => void;
}

/**
 * Editing and cancelling are offered only while the comanda is open. Printing the account stays
 * for every status, and the WhatsApp button needs nothing but a phone number.
 */
export function ComandaDetailHeader({ comanda, onEdit, onCancel }: ComandaDetailHeaderProps) {
  const { numero, status, cliente_telefone } = comanda;
  const isOpen = status === 'aberta';
  return (
    <>
      <DialogHeader
        icon={<ReceiptText />}
        title={`Comanda #${numero}`}
        titleMark={<Badge tone={comandaStatusTone(status)}>{status}</Badge>}
      />
      <div className="flex shrink-0 flex-wrap items-center gap-x-2 border-b border-line py-1.5 pr-3 pl-5">
        <ComandaFacts comanda={comanda} />
        <div className="ml-auto flex shrink-0 items-center">
          {isOpen && (
            <IconButton label="Editar dados da comanda" onClick={onEdit}>
              <Pencil />
            </IconButton>
          )}
          {cliente_telefone && (
            <IconButton
              label="Chamar cliente no WhatsApp"
              onClick={() => openOutside(whatsappChatLink(cliente_telefone))}
            >
              <MessageCircle />
            </IconButton>
          )}
          {isOpen && (
            <IconButton label="Cancelar comanda" onClick={onCancel}>
              <Ban />
            </IconButton>
          )}
          <PrintAccountButton comanda={comanda} />
        </div>
      </div>
    </>
  );
}

function ComandaFacts({ comanda }: { comanda: Comanda }) {
  const { mesa, artigo } = useMesaWording();
  // False until the company is read, so the times of a closed comanda may appear a moment after
  // the rest.
  const isRestaurant = useQuery(empresaAtualQuery()).data?.segmento === 'restaurante';
  // Opening and closing times are shown together or not at all, and only once the comanda is
  // closed.
  const showsTimes = isRestaurant && comanda.status === 'fechada';
  // The names serve as React keys and their order is the order on screen. Any fact that comes out
  // empty, null or false is skipped below, so a missing field leaves no gap.
  const facts = {
    nome: comanda.cliente_nome,
    telefone: comanda.cliente_telefone,
    cpf: comanda.cliente_cpf,
    cartao: comanda.cartao_numero && `Cartão: ${comanda.cartao_numero}`,
    checkin: timeFact('Check-in', comanda.checkin_previsto),
    checkout: timeFact('Check-out', comanda.checkout_previsto),
    abertura: showsTimes && timeFact('Aberta em', comanda.data_abertura),
    fechamento: showsTimes && timeFact('Fechada em', comanda.data_fechamento),
  };
  return (
    <p className="flex min-w-0 grow basis-40 flex-wrap items-center gap-x-3 text-ink-muted wrap-anywhere">
      {isMonthlyRoom(comanda) && <Badge tone="violet">Quarto Mensal</Badge>}
      <span className="font-medium text-ink">
        {comanda.mesa_numero ? `Está n${artigo} ${mesa} ${comanda.mesa_numero}` : `Sem ${mesa}`}
      </span>
      {Object.entries(facts).map(([name, fact]) => fact && <span key={name}>{fact}</span>)}
    </p>
  );
}

/**
 * Joins a label to a day and time, as in "Check-in: 05/03 09:07". A time that is missing or no
 * date gives null, so that the label never stands alone.
 */
export function timeFact(label: string, time: string | null): string | null {
  const text = formatDayMonthTime(time);
  return text && `${label}: ${text}`;
}

/**
 * Doesn't look whether the comanda is locked: the parent shows it only when `travada_em` is set.
 * The time is printed without its day.
 */
export function LockBanner({ comanda, onUnlock }: { comanda: Comanda; onUnlock: () => void }) {
  // The leading space belongs to the name, because JSX drops the line break before `{by}`. With a
  // name the sentence ends "10:15 por Ana.", without one "10:15.", with no space before the full
  // stop.
  const by = comanda.travada_por_nome ? ` por ${comanda.travada_por_nome}` : '';
  return (
    <Notice tone="warning" icon={<Lock />} className="mx-5 mt-3 shrink-0">
      <div className="flex flex-col gap-2 sm:flex-row sm:items-center">
        <div className="flex-1">
          <p>Conta impressa — mesa travada</p>
          <p className="font-normal">
            Ninguém lança item novo até liberar. Impressa às {formatTimeHHmm(comanda.travada_em)}
            {by}.
          </p>
        </div>
        <Button icon={<LockOpen />} onClick={onUnlock}>
          Liberar mesa
        </Button>
      </div>
    </Notice>
  );
}
