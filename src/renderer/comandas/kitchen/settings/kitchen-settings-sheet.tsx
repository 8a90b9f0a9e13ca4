import { useQuery } from '@tanstack/react-query';
import { Settings } from 'lucide-react';
import { estacoesPreparoQuery } from '../../../products/estacoes-preparo.ts';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { preparoConfiguracoesKey, preparoConfiguracoesQuery, savePreparationSettings } from '../../preparo.ts';
import type { PreparationSettingsPayload } from '../../preparo-record.ts';
import { isFreshlyRead, SettingsSheet } from '../../settings/settings-sheet.tsx';
import { AutomaticStartSwitches, PrintModeChoice } from './kitchen-settings-fields.tsx';

export function KitchenSettingsSheet({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  return isOpen && <Sheet onClose={onClose} />;
}

const TITLE = 'Configurações da Cozinha';

function Sheet({ onClose }: { onClose: () => void }) {
  const settings = useQuery({ ...preparoConfiguracoesQuery(), refetchOnMount: 'always' });
  const stations = useQuery({ ...estacoesPreparoQuery(true), refetchOnMount: 'always' });
  const reads = [settings, stations];
  const form = useForm<PreparationSettingsPayload, PreparationSettingsPayload>({
    initial: {
      iniciar_preparo_automatico: settings.data?.iniciar_preparo_automatico ?? {},
      modo_impressao_pedido: settings.data?.modo_impressao_pedido || 'por_produto',
    },
    isReady: reads.every(isFreshlyRead),
    check: (body) => ({ body, errors: {} }),
  });
  const saving = useSave();

  const save = () =>
    saving.run({
      write: () => savePreparationSettings(form.body),
      success: 'Configurações salvas',
      failure: () => toast.error('Erro ao salvar', 'Não foi possível salvar as configurações da cozinha.'),
      refresh: [preparoConfiguracoesKey],
      onSaved: onClose,
    });

  return (
    <SettingsSheet
      onOpenChange={onClose}
      title={TITLE}
      heading={
        <p aria-hidden className="flex items-center gap-2 text-lg font-semibold">
          <Settings className="size-5 text-ink-muted" />
          {TITLE}
        </p>
      }
      className="w-full max-sm:rounded-none sm:w-md"
      reads={reads}
      readFailure="Não foi possível carregar as configurações da cozinha."
      isReady={form.isReady}
      isSaving={saving.isSaving}
      onSave={save}
    >
      <PrintModeChoice {...form.field('modo_impressao_pedido')} />
      <AutomaticStartSwitches stations={stations.data ?? []} {...form.field('iniciar_preparo_automatico')} />
    </SettingsSheet>
  );
}
