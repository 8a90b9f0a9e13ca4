import { expect, test } from 'vitest';
import { findPublicRoute } from './public-routes.ts';

test.each([
  ['/catalogo/loja-da-rita', '/catalogo/:slug'],
  ['/sistema/catalogo/loja-da-rita', '/catalogo/:slug'],
  ['/catalogo', undefined],
  ['/sistema/mesa/12', '/mesa/:mesaId'],
  ['/sistema/agendar/salao', '/agendar/:empresaSlug'],
  ['/agendar/salao/meus-agendamentos', '/agendar/:empresaSlug/meus-agendamentos'],
  ['/agendar/salao/servico/3/', '/agendar/:empresaSlug/servico/:servicoId'],
  ['/delivery', undefined],
  ['/delivery/', undefined],
  ['/delivery/rastreamento', '/delivery/:empresaSlug'],
  ['/delivery/rastreamento/AB12', '/delivery/rastreamento/:trackingCode'],
  ['/sistema/delivery/rastreamento/9/loja', '/delivery/rastreamento/:pedidoId/:empresaSlug'],
  ['/sistema', undefined],
  ['/sistema/', undefined],
  ['/', undefined],
])('%s is the public page %s', (path, pattern) => {
  expect(findPublicRoute(path)?.path).toBe(pattern);
});
