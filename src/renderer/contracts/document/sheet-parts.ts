import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { type Html, html } from '../../printing/html.ts';
import type { Contrato, ContratoCliente, ContratoEmpresa } from '../contrato-record.ts';

/** A line of a sheet; an empty value prints as a dash. */
export type Fact = readonly [label: string, value: string | null | undefined];

export function sheetHead(title: string, { numero_contrato }: Contrato, facts: readonly Fact[]): Html {
  return html`<header>
    <div><h1>${title}</h1>${facts.map(factLine)}</div>
    <div class="number"><strong>Nº ${numero_contrato}</strong></div>
  </header>`;
}

export function factBox(title: string, facts: readonly Fact[]): Html {
  return html`<section class="box"><h2>${title}</h2>${facts.map(factLine)}</section>`;
}

export function signatures(customer: string, store: string): Html {
  return html`<div class="signatures"><div>${customer}</div><div>${store}</div></div>`;
}

export function storeName(empresa: ContratoEmpresa | null | undefined): Fact {
  return ['Loja', empresa?.nome_fantasia || empresa?.nome || 'Empresa'];
}

export function storePhone(empresa: ContratoEmpresa | null | undefined): Fact {
  return ['Telefone', empresa?.telefone && writtenPhone(empresa.telefone)];
}

export function customerFacts(cliente: ContratoCliente | null): Fact[] {
  return [
    ['Nome do cliente', cliente?.nome],
    ['CPF/CNPJ', cliente?.cpf && formatCpfCnpj(cliente.cpf)],
    ['Telefone', cliente?.telefone && writtenPhone(cliente.telefone)],
  ];
}

function factLine([label, value]: Fact): Html {
  return html`<div><strong>${label}:</strong> ${value || '-'}</div>`;
}
