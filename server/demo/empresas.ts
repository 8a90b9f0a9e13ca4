import { demoId } from './demo-id.ts';

/** The id of a business of the demonstration, by its name. */
export function demoEmpresa(name: string): string {
  return demoId('empresa', name);
}

export const mercado = demoEmpresa('mercado');
export const bar = demoEmpresa('bar');
export const barbearia = demoEmpresa('barbearia');
export const oficina = demoEmpresa('oficina');
export const assistencia = demoEmpresa('assistencia');
export const pousada = demoEmpresa('pousada');
export const locacao = demoEmpresa('locacao');
