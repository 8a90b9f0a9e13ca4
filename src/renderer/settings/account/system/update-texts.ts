import type { DesktopUpdateState } from '../../../../ipc/host-bridge.ts';

export function updateDescription(status: DesktopUpdateState | undefined): string {
  if (!status) return 'Carregando status da versão atual do Tolvarin Desktop...';
  if (!status.supported) return 'As atualizações automáticas ficam disponíveis no aplicativo instalado.';

  const { latestVersion } = status;
  if (status.downloaded) {
    return `Existe uma nova versão${latestVersion ? ` (${latestVersion})` : ''} pronta para instalar.`;
  }
  const newVersion = latestVersion ? `Nova versão ${latestVersion}` : 'Nova versão';
  if (status.downloading) return `${newVersion} em download.`;
  if (status.available) return `${newVersion} encontrada para este desktop.`;
  return status.error || 'Verifique se existe uma nova versão e instale quando ela estiver pronta.';
}

export function updateButtonLabel(
  status: DesktopUpdateState | undefined,
  { isInstalling, isChecking }: { isInstalling: boolean; isChecking: boolean },
): string {
  if (isInstalling) return 'Atualizando...';
  if (status?.downloaded) return 'Atualizar versão';
  if (isChecking) return 'Verificando atualizações...';
  return status?.downloading ? withProgress('Baixando atualização', status.progressPercent) : 'Verificar atualizações';
}

export function withProgress(words: string, percent = 0): string {
  return percent > 0 ? `${words} (${percent}%)` : `${words}...`;
}

export function checkNews({ downloaded, available, downloading }: DesktopUpdateState): [string, string] {
  if (downloaded) {
    return ['Nova versão pronta', 'Existe uma nova versão já baixada. Clique em Atualizar versão para reiniciar.'];
  }
  if (available || downloading) return ['Atualização encontrada', 'A nova versão está sendo baixada em segundo plano.'];
  return ['Tudo certo', 'Você já está na versão mais recente do Tolvarin.'];
}
