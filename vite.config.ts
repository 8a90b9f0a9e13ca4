import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';
import { buildFolder } from './scripts/build-folder.ts';
import { buildSettings } from './scripts/build-settings.ts';

export default defineConfig(({ command }) => ({
  root: 'src/renderer',
  publicDir: '../../public',
  base: command === 'build' ? './' : '/sistema/',
  plugins: [react(), tailwindcss()],
  define: buildSettings(process.env),
  build: { outDir: buildFolder('renderer'), emptyOutDir: true },
  server: {
    port: 3001,
    strictPort: true,
    proxy: {
      '/api': { target: process.env.TOLVARIN_SERVER || `http://localhost:${process.env.PORT || 3000}`, ws: true },
    },
  },
  // Some tests start a browser or a server while the others keep the machine busy.
  test: {
    root: import.meta.dirname,
    include: ['{src,server,scripts}/**/*.test.{ts,tsx}'],
    env: { TZ: 'America/Sao_Paulo' },
    testTimeout: 30_000,
    hookTimeout: 30_000,
    expect: { poll: { timeout: 10_000 } },
  },
}));
