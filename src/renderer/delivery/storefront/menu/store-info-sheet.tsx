import { MapPin } from 'lucide-react';
import type { ReactNode } from 'react';
import { mapsSearchAddress } from '../../../../settings.ts';
import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { type StoreAddress, storeAddressLine } from '../bag/store-address-line.ts';
import { waitMinutes } from '../checkout/schedule-slot.ts';
import { StorefrontSection } from '../kit/storefront-section.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { SummaryRow } from '../kit/summary-row.tsx';
import { PaymentMethodIcon } from './payment-method-icon.tsx';
import { formatStoreHours, storeWeekdays } from './store-hours.ts';

interface StoreInfoSheetProps {
  open: boolean;
  store: PublicDeliveryStore;
  onClose: () => void;
}

export function StoreInfoSheet({ open, store, onClose }: StoreInfoSheetProps) {
  const { empresa, configuracoes, formas_pagamento } = store;
  return (
    <StorefrontSheet
      open={open}
      titulo={empresa.nome}
      subtitulo="Informações da loja"
      iconeVoltar="fechar"
      onVoltar={onClose}
    >
      <StateAndHoursToday store={store} />
      <StorefrontSection titulo="Entrega e retirada">
        <SummaryRow
          rotulo="Entrega"
          valor={`${waitingTime(waitMinutes({ tipoEntrega: 'entrega' }, store))} · ${feeText(configuracoes.taxa_entrega_fixa_centavos)}`}
        />
        <SummaryRow
          rotulo="Retirar na loja"
          valor={`${waitingTime(configuracoes.tempo_preparacao_minutos)} · grátis`}
        />
      </StorefrontSection>
      <Address nome={empresa.nome} address={empresa} />
      <WeekHours store={store} />
      <StorefrontSection titulo="Formas de pagamento">
        {formas_pagamento.length === 0 && (
          <p className="text-ink-muted">A loja ainda não cadastrou formas de pagamento.</p>
        )}
        <ul className="grid grid-cols-2 gap-x-3">
          {formas_pagamento.map(({ id, nome }) => (
            <li key={id} className="flex min-h-10 items-center gap-2">
              <PaymentMethodIcon nome={nome} />
              <span className="min-w-0 wrap-anywhere">{nome}</span>
            </li>
          ))}
        </ul>
      </StorefrontSection>
    </StorefrontSheet>
  );
}

function StateAndHoursToday({ store: { configuracoes, horarios_funcionamento } }: { store: PublicDeliveryStore }) {
  const today = storeWeekdays[new Date().getDay()]?.chave;
  return (
    <StorefrontSection>
      <p className={classes('text-base font-semibold', configuracoes.aberto ? 'text-success-ink' : 'text-danger-ink')}>
        {configuracoes.aberto ? 'Aberta agora' : 'Fechada agora'}
      </p>
      <p className="text-ink-muted">
        {`Hoje: ${formatStoreHours(horarios_funcionamento.find(({ dia_semana }) => dia_semana === today))}`}
      </p>
    </StorefrontSection>
  );
}

function Address({ nome, address }: { nome: string; address: StoreAddress }) {
  const line = storeAddressLine(address);
  if (!line) return null;
  const query = new URLSearchParams({ api: '1', query: `${nome}, ${line}` });
  return (
    <StorefrontSection titulo="Endereço">
      <p>{line}</p>
      <a
        href={`${mapsSearchAddress}?${query}`}
        target="_blank"
        rel="noreferrer"
        className="-ml-2 inline-flex h-10 items-center gap-1.5 px-2 font-semibold text-(--delivery-primary)"
      >
        <MapPin className="size-4" />
        Ver no mapa
      </a>
    </StorefrontSection>
  );
}

function WeekHours({ store: { horarios_funcionamento } }: { store: PublicDeliveryStore }) {
  const today = storeWeekdays[new Date().getDay()];
  const [sunday, ...workdays] = storeWeekdays;
  return (
    <StorefrontSection titulo="Horários">
      <ul>
        {[...workdays, sunday].map((day) => (
          <li
            key={day.chave}
            className={classes('flex justify-between gap-4 py-1.5', day === today ? 'font-semibold' : 'text-ink-muted')}
          >
            <span>
              {day.nome}
              {day === today && <TodayMark>hoje</TodayMark>}
            </span>
            <span className="tabular-nums">
              {formatStoreHours(horarios_funcionamento.find(({ dia_semana }) => dia_semana === day.chave))}
            </span>
          </li>
        ))}
      </ul>
    </StorefrontSection>
  );
}

function TodayMark({ children }: { children: ReactNode }) {
  return (
    <span className="ml-2 rounded-badge bg-(--delivery-primary-soft) px-1.5 py-0.5 text-2xs text-(--delivery-primary)">
      {children}
    </span>
  );
}

function waitingTime(minutes: number | undefined): string {
  return minutes ? `${minutes}–${minutes + 10} min` : '—';
}

function feeText(centavos = 0): string {
  return centavos > 0 ? formatCentavos(centavos) : 'grátis';
}
