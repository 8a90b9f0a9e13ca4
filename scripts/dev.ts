import { createServer } from 'vite';

await import('../server/main.ts');
const interfaceServer = await createServer();
await interfaceServer.listen();
interfaceServer.printUrls();
