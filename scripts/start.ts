import { build } from 'vite';

await build({ logLevel: 'warn' });
await import('../server/main.ts');
console.log('Login de demonstração: demo, senha demo1234');
