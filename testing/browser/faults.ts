import type { BrowserContext } from '@playwright/test';
import type { FastifyInstance } from 'fastify';

// What fails a browser test although all its steps pass. A worker runs one test at a time.
const faults: string[] = [];
const provoked: RegExp[] = [];

export function watchPageErrors(context: BrowserContext): void {
  context.on('weberror', (uncaught) => {
    const { stack, message } = uncaught.error();
    faults.push(`Uncaught in the page: ${stack || message}`);
  });
}

export function watchUnknownCalls(server: FastifyInstance): FastifyInstance {
  return server.addHook('onSend', ({ method, url }, { statusCode }, payload, send) => {
    if (statusCode === 404 && String(payload).includes('ROTA_NAO_ENCONTRADA')) {
      faults.push(`Unknown to the stand-in: ${method} ${url}`);
    }
    send();
  });
}

/** For a test that causes such a fault on purpose. */
export function allowFault(fault: RegExp): void {
  provoked.push(fault);
}

/** Those since they were last taken. */
export function takeFaults(): string[] {
  const allowed = provoked.splice(0);
  return [...new Set(faults.splice(0))].filter((fault) => !allowed.some((pattern) => pattern.test(fault)));
}
