import type { QueryKey, UseQueryOptions } from '@tanstack/react-query';
import { useRef } from 'react';
import { notificacoesContratoQuery, salvarNotificacoesContrato } from '../../contracts/notificacoes-contrato.ts';
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import {
  notificacoesAgendamentoQuery,
  salvarNotificacoesAgendamento,
} from '../../scheduling/notificacoes-agendamento.ts';
import type { NotificacoesAgendamentoConfig } from '../../scheduling/notificacoes-agendamento-record.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type SettingsRead, useSettingsRead } from '../frame/use-settings-read.ts';
import { notificacoesConfigQuery, salvarNotificacaoConfig } from './notificacoes-config.ts';
import type { NotificacoesConfig, TipoNotificacao } from './notificacoes-config-record.ts';
import { type SaveState, useSaveState } from './use-save-state.ts';

/** One kind of message, as it is stored. */
export interface NoticeSettings<Settings> extends SettingsRead<Settings> {
  estado: SaveState;
  /** Saves at once and answers whether it did. `changes` gets the settings as last saved; with null nothing is sent. */
  change: (changes: (settings: Settings) => Partial<Settings> | null) => Promise<boolean>;
}

/** The four kinds of message, from the three resources that keep them. */
export function useNoticeSettings() {
  return {
    charge: useStoredNotice(oneKindOfConfig('cobranca_fiado')),
    contract: useStoredNotice(wholeRecord(notificacoesContratoQuery(), salvarNotificacoesContrato)),
    appointment: useStoredNotice({
      ...wholeRecord(notificacoesAgendamentoQuery(), salvarNotificacoesAgendamento),
      settingsIn: withSomeReminder,
    }),
    birthday: useStoredNotice(oneKindOfConfig('aniversario_cliente')),
  };
}

/** The agenda's own settings may leave no time for the reminder; here one is always chosen. */
function withSomeReminder(settings: NotificacoesAgendamentoConfig): NotificacoesAgendamentoConfig {
  return settings.avisar_antes_presets.length > 0 ? settings : { ...settings, avisar_antes_presets: [30] };
}

interface NoticeStore<Cached, Settings, Key extends QueryKey> {
  query: UseQueryOptions<Cached, Error, Cached, Key>;
  settingsIn: (cached: Cached) => Settings;
  withSettings: (cached: Cached, saved: Settings) => Cached;
  save: (settings: Settings) => Promise<Settings>;
}

function oneKindOfConfig<Tipo extends TipoNotificacao>(
  tipo: Tipo,
): NoticeStore<NotificacoesConfig, NotificacoesConfig[Tipo], string[]> {
  return {
    query: notificacoesConfigQuery(),
    settingsIn: (config) => config[tipo],
    withSettings: (config, saved) => ({ ...config, [tipo]: saved }),
    save: (settings) => salvarNotificacaoConfig(tipo, settings),
  };
}

function wholeRecord<Settings, Key extends QueryKey>(
  query: UseQueryOptions<Settings, Error, Settings, Key>,
  save: (settings: Settings) => Promise<Settings>,
): NoticeStore<Settings, Settings, Key> {
  return { query, settingsIn: (cached) => cached, withSettings: (_, saved) => saved, save };
}

/** Every save sends the whole settings, so they go one after the other. `useSave` would drop the second. */
function useStoredNotice<Cached, Settings, Key extends QueryKey>({
  query,
  settingsIn,
  withSettings,
  save,
}: NoticeStore<Cached, Settings, Key>): NoticeSettings<Settings> {
  const read = useSettingsRead({ ...query, select: settingsIn });
  const [estado, setEstado] = useSaveState();
  const lastSave = useRef(Promise.resolve(true));
  const queryKey: QueryKey = query.queryKey;
  const readAgain = query.queryFn as () => Promise<Cached>;

  const saveNow: NoticeSettings<Settings>['change'] = async (changesOf) => {
    const cached = queryClient.getQueryData<Cached>(queryKey);
    if (!cached || !changesOf(settingsIn(cached))) return false;
    setEstado('salvando');
    try {
      // The route replaces the settings, which somebody else may have changed since they were read.
      const stored = settingsIn(await queryClient.fetchQuery<Cached>({ queryKey, queryFn: readAgain, staleTime: 0 }));
      const saved = await save({ ...stored, ...changesOf(stored) });
      // A read that began before the save would bring the old settings back.
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData<Cached>(queryKey, (latest) => latest && withSettings(latest, saved));
      setEstado('salvo');
      return true;
    } catch (error) {
      setEstado('idle');
      toastApiError(toast.error, error, 'Não salvou', 'Não foi possível salvar. Tente de novo.');
      // The server may have taken the write all the same.
      void queryClient.invalidateQueries({ queryKey });
      return false;
    }
  };

  const change: typeof saveNow = (changesOf) => {
    lastSave.current = lastSave.current.then(() => saveNow(changesOf));
    return lastSave.current;
  };
  return { ...read, estado, change };
}
