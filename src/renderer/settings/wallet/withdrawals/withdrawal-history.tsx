/*
 * Shows the wallet's withdrawals one local calendar day at a time, with buttons that step a day
 * back or forward. The whole list comes in as one read, so a change of day only filters what is
 * already loaded. The header gives the date of the first record even while another day is on view.
 * The body waits for the read and then shows either the rows of the day or a message that names
 * the empty day.
 */
import { BanknoteArrowUp, ChevronLeft, ChevronRight, History } from 'lucide-react';
import { useState } from 'react';
import type { SaqueCarteira } from '../../../data/company/carteira-record.ts';
import { formatDateBR, formatDateTimeSecondsBr } from '../../../data/dates.ts';
import { addDays, dayRange } from '../../../data/days.ts';
import { formatCentavos } from '../../../data/money.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { useDeviceDay } from '../../../shell/use-business-day.ts';
import type { SettingsRead } from '../../frame/use-settings-read.ts';
import { WhenRead } from '../../frame/when-read.tsx';
import { withoutGatewayName } from '../../verification/gateway-texts.ts';
import { destinationText, localDayKey, withdrawalStatusLabel, withdrawalStatusTone } from './withdrawal-rules.ts';

/** The withdrawals of one day at a time, from today on. */
export function WithdrawalHistory({ withdrawals }: { withdrawals: SettingsRead<SaqueCarteira[]> }) {
  const today = useDeviceDay();
  // Null until an arrow is pressed, and meanwhile the view follows `today`. After that the chosen
  // day stays, even when `today` moves on.
  const [chosenDay, setDay] = useState<string | null>(null);
  const day = chosenDay ?? today;
  const dayText = formatDateBR(dayRange(day).start);
  // Takes the first record for the latest, so the list has to arrive newest first; nothing here
  // sorts it.
  const latest = withdrawals.data?.[0];
  // Compares calendar days and not instants, so a withdrawal made at 23:30 local time stays on
  // that day even where its UTC date is the next one. A time that can't be parsed has an empty key
  // and shows on no day.
  const ofDay = (withdrawals.data ?? []).filter(({ criado_em }) => localDayKey(criado_em) === day);

  return (
    <SectionCard
      icon={History}
      title="Histórico de saques"
      description={withdrawals.data && (latest ? `Último: ${formatDateBR(latest.criado_em)}` : 'Nenhum registro')}
      aside={
        <div className="flex items-center justify-between gap-3 max-sm:w-full">
          <IconButton variant="secondary" label="Dia anterior" onClick={() => setDay(addDays(day, -1))}>
            <ChevronLeft />
          </IconButton>
          <time dateTime={day} aria-live="polite" className="money font-medium">
            {dayText}
          </time>
          <IconButton variant="secondary" label="Próximo dia" onClick={() => setDay(addDays(day, 1))}>
            <ChevronRight />
          </IconButton>
        </div>
      }
    >
      <WhenRead reads={[withdrawals]} failureText="Não foi possível carregar os saques.">
        {ofDay.length === 0 ? (
          <EmptyState icon={<BanknoteArrowUp />} title={`Nenhum saque em ${dayText}`} />
        ) : (
          <ul className="-mb-3">
            {ofDay.map((saque) => (
              <WithdrawalRow key={saque.id} saque={saque} />
            ))}
          </ul>
        )}
      </WhenRead>
    </SectionCard>
  );
}

/**
 * A missing amount shows as zero. `withoutGatewayName` runs on the finished label, so it also
 * covers a status that has no label of its own and is shown as it came.
 */
function WithdrawalRow({ saque }: { saque: SaqueCarteira }) {
  return (
    <li className="flex items-center justify-between gap-3 border-t border-line py-3">
      <div className="min-w-0">
        <p className="money text-base font-semibold">{formatCentavos(saque.valor_centavos ?? 0)}</p>
        <p className="wrap-anywhere text-ink-muted">
          {destinationText(saque)} · {formatDateTimeSecondsBr(saque.criado_em)}
        </p>
      </div>
      <Badge tone={withdrawalStatusTone(saque.status)}>{withoutGatewayName(withdrawalStatusLabel(saque.status))}</Badge>
    </li>
  );
}
