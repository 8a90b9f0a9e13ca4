import { expect, test } from 'vitest';
import type { DesktopUpdateState } from '../../../../ipc/host-bridge.ts';
import { updateButtonLabel, updateDescription } from './update-texts.ts';

const found = { available: true, latestVersion: '1.9.3' };

test.each<[Partial<DesktopUpdateState>, string, string]>([
  [{ ...found, error: 'Caiu' }, 'Nova versão 1.9.3 encontrada para este desktop.', 'Verificar atualizações'],
  [{ downloading: true }, 'Nova versão em download.', 'Baixando atualização...'],
  [
    { ...found, downloading: true, progressPercent: 40 },
    'Nova versão 1.9.3 em download.',
    'Baixando atualização (40%)',
  ],
  [{ ...found, downloaded: true }, 'Existe uma nova versão (1.9.3) pronta para instalar.', 'Atualizar versão'],
  [{ error: 'Caiu' }, 'Caiu', 'Verificar atualizações'],
])('the update card follows the status %o', (fields, description, label) => {
  const status = { supported: true, ...fields } as DesktopUpdateState;
  expect(updateDescription(status)).toBe(description);
  expect(updateButtonLabel(status, { isInstalling: false, isChecking: false })).toBe(label);
});
