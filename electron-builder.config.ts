import type { Configuration } from 'electron-builder';
import { downloadsAddress, windowsAppId } from './src/settings.ts';

/** The Windows installer, and latest.yml beside it for the updates. */
export default {
  appId: process.env.TOLVARIN_BUILD_WINDOWS_APP_ID || windowsAppId,
  directories: { output: 'release', buildResources: 'build' },
  files: ['dist/host/*', 'dist/renderer/**'],
  extraResources: [{ from: 'build/icon.ico', to: 'build/icon.ico' }],
  npmRebuild: true,
  win: { target: { target: 'nsis', arch: 'x64' }, icon: 'build/icon.ico' },
  nsis: {
    // biome-ignore lint/suspicious/noTemplateCurlyInString: electron-builder fills these in.
    artifactName: 'Tolvarin-Setup-${version}-${arch}.${ext}',
    include: 'build/installer.nsh',
    language: '1046',
  },
  publish: { provider: 'generic', url: process.env.TOLVARIN_BUILD_DOWNLOADS || downloadsAddress },
} satisfies Configuration;
