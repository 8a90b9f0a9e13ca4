import { useQuery } from '@tanstack/react-query';
import { Download, RefreshCw, RotateCcw } from 'lucide-react';
import { useState } from 'react';
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { DesktopUpdateState } from '../../../../ipc/host-bridge.ts';
import { toastApiError } from '../../../data/api-error.ts';
import { ConfirmDialog } from '../../../shell/confirm-dialog.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import {
  checkDesktopUpdates,
  forceDesktopReinstall,
  installDesktopUpdate,
  reinstallStatusQuery,
  updateStatusQuery,
} from './desktop-updates.ts';
import { momentText, SystemFacts, SystemProgress } from './system-facts.tsx';
import { checkNews, updateButtonLabel, updateDescription, withProgress } from './update-texts.ts';

export function UpdateSection({ bridge }: { bridge: TolvarinBridge }) {
  const { data: status } = useQuery(updateStatusQuery(bridge));
  return (
    <SectionCard icon={Download} title="Atualização do aplicativo" description={updateDescription(status)}>
      <SystemFacts
        facts={{
          'Versão atual': status?.currentVersion || '-',
          'Última versão encontrada': status?.latestVersion,
          'Última verificação': momentText(status?.lastCheckedAt),
        }}
      />
      {status?.downloading && <SystemProgress label="Download da nova versão" percent={status.progressPercent} />}
      <div className="grid gap-2 text-xs text-ink-muted sm:justify-items-start">
        <UpdateButton bridge={bridge} status={status} />
        {!status?.supported && <p>Esta opção aparece quando o Tolvarin Desktop está instalado pelo instalador.</p>}
        {status?.downloaded && (
          <p>Se você clicou em "Depois" quando o aviso apareceu, pode instalar a nova versão por aqui.</p>
        )}
      </div>
      <ForcedReinstall bridge={bridge} />
    </SectionCard>
  );
}

function UpdateButton({ bridge, status }: { bridge: TolvarinBridge; status: DesktopUpdateState | undefined }) {
  const checking = useSave();
  const installing = useSave();
  const [isQuitting, setQuitting] = useState(false);
  const isInstalling = installing.isSaving || isQuitting;
  const isChecking = checking.isSaving || Boolean(status?.checking);
  const label = updateButtonLabel(status, { isInstalling, isChecking });

  const check = () =>
    checking.run({
      write: () => checkDesktopUpdates(bridge),
      success: checkNews,
      failure: hostFailure('Erro ao verificar atualizações'),
    });

  const install = () =>
    installing.run({
      write: () => installDesktopUpdate(bridge),
      success: ['Atualização iniciando', 'O aplicativo será reiniciado para concluir a instalação da nova versão.'],
      failure: hostFailure('Não foi possível atualizar'),
      onSaved: () => setQuitting(true),
    });

  return (
    <Button
      icon={status?.downloaded ? <Download /> : <RefreshCw />}
      busy={(isInstalling || isChecking) && label}
      disabled={!status?.supported || status.downloading}
      onClick={status?.downloaded ? install : check}
    >
      {label}
    </Button>
  );
}

function ForcedReinstall({ bridge }: { bridge: TolvarinBridge }) {
  const { data: status } = useQuery(reinstallStatusQuery(bridge));
  const forcing = useSave();
  const [isQuitting, setQuitting] = useState(false);
  const isBusy = forcing.isSaving || isQuitting || status?.downloading;

  const force = () =>
    forcing.run({
      write: () => forceDesktopReinstall(bridge),
      success: ['Forçando atualização', 'Baixando o instalador. O aplicativo vai fechar e reabrir sozinho.'],
      failure: hostFailure('Não foi possível forçar a atualização'),
      onSaved: () => setQuitting(true),
    });

  return (
    <div className="grid gap-2 border-t border-line pt-4 text-xs text-ink-muted sm:justify-items-start">
      <ConfirmDialog
        trigger={
          <Button
            icon={<RotateCcw />}
            busy={isBusy && withProgress('Forçando atualização', status?.progressPercent)}
            disabled={!status?.supported}
          >
            Forçar atualização
          </Button>
        }
        title="Forçar atualização"
        description="Isso vai forçar a atualização, baixando e reinstalando o Tolvarin do zero (mesmo sem ter versão nova disponível). O aplicativo vai fechar sozinho durante o processo. Deseja continuar?"
        onConfirm={force}
      />
      <p>
        Baixa e reinstala a versão atual do zero — útil se o app estiver com algum problema, mesmo sem ter uma versão
        nova disponível.
      </p>
      {status?.error && <p className="font-medium text-danger-ink">{status.error}</p>}
    </div>
  );
}

const hostFailure = (title: string) => (error: unknown) =>
  toastApiError(toast.error, error, title, 'Tente novamente em alguns instantes.');
