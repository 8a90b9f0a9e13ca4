import { resolve } from 'node:path';
import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { buildFolder } from './scripts/build-folder.ts';
import { buildSettings } from './scripts/build-settings.ts';
import { scriptBanner, scriptFileName, scriptGroups } from './scripts/script-groups.ts';

export default defineConfig(({ command }) => ({
  root: 'src/renderer',
  publicDir: '../../public',
  base: command === 'build' ? './' : '/sistema/',
  plugins: [react(), tailwindcss()],
  resolve: {
    alias: [
      { find: /^react-remove-scroll-bar$/, replacement: resolve('src/renderer/shell/ui/dialogs/page-lock.ts') },
      // React has the hook itself since version 18.
      { find: /^use-sync-external-store\/shim(\/index\.js)?$/, replacement: 'react' },
    ],
  },
  define: buildSettings(process.env),
  build: {
    // Vite's own begins with Safari 16.4: an older one refuses a whole script for a static block or a lookbehind in it.
    target: ['chrome109', 'firefox114', 'safari16'],
    outDir: buildFolder('renderer'),
    emptyOutDir: true,
    rolldownOptions: {
      // On a slow machine `npm start` would begin with a table of the plugins' times.
      checks: { bundlerTimings: false },
      output: { codeSplitting: { groups: scriptGroups() }, chunkFileNames: scriptFileName, postBanner: scriptBanner },
    },
  },
  server: {
    port: 3001,
    strictPort: true,
    proxy: {
      '/api': { target: process.env.TOLVARIN_SERVER || `http://localhost:${process.env.PORT || 3000}`, ws: true },
    },
  },
}));
