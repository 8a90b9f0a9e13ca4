/*
 * Fills a demo company with customers, each with one address. `fillClientes` adds a fixed set, and
 * `addCustomers` is exported so that other demo data can add its own people on another street. Ids
 * are derived from the company and the name, so other code can work out a customer's id without a
 * search.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { keepMainAddress } from '../main-address.ts';
import { type Cliente, clientes, newCliente } from '../records/clientes.ts';
import { enderecosClientes } from '../records/clientes-listas.ts';

type DemoCustomer = Pick<Cliente, 'nome'> & Partial<Cliente>;

const neighbours: DemoCustomer[] = [
  {
    nome: 'Amanda Torres',
    cpf: '90010060510',
    telefone: '+5519990010101',
    data_nascimento: '1991-03-14',
    limite_devedor: 300,
  },
  {
    nome: 'Caio Fontana',
    cpf: '90010070664',
    telefone: '+5519990010102',
    email: 'caio@exemplo.com.br',
    limite_devedor: 500,
  },
  { nome: 'Débora Salles', cpf: '90010080708', telefone: '+5519990010103', saldo_credito_centavos: 4500 },
  {
    nome: 'Eduardo Pires',
    telefone: '+5519990010104',
    data_nascimento: '1978-11-02',
    permitir_fiado_links_publicos: true,
  },
  { nome: 'Flávia Ramos', cpf: '90010090851', telefone: '+5519990010105', limite_devedor: 200, prazo_vencimento: 15 },
  { nome: 'Íris Camargo', cpf: '90010100911', email: 'iris@exemplo.com.br' },
  { nome: 'João Batista Vidal', cpf: '90010111018', telefone: '+5519990010107', data_nascimento: '1965-06-24' },
  {
    nome: 'Escola Pequeno Jardim Ltda',
    nome_fantasia: 'Escola Pequeno Jardim',
    tipo_cliente: 'PJ',
    cnpj: '90825519000100',
    telefone: '+551932520190',
    email: 'compras@pequenojardim.exemplo.com.br',
    limite_devedor: 2000,
  },
];

/** The neighbourhood, who are customers of any business. */
export function fillClientes({ company }: DemoCompany): void {
  addCustomers(company, neighbours, 'Rua das Acácias');
}

export function addCustomers(
  company: DemoCompany['company'],
  customers: readonly DemoCustomer[],
  street: string,
): void {
  // The customer goes in before the address because `keepMainAddress` ends by copying the main
  // address into the customer's record.
  customers.forEach((customer, index) => {
    // Names have to differ within a company, since the name is all that sets its customers' ids
    // apart. The tests build the same text to find a customer, so its format has to stay.
    const cliente_id = demoId('cliente', `${company.companyId} ${customer.nome}`);
    company.insert(clientes, newCliente({ ...customer, id: cliente_id }));
    // House numbers rise by 12 along the street: 45, 57, 69 and so on.
    const address = { ...centro, endereco: street, numero: `${45 + index * 12}`, principal: true };
    company.insert(enderecosClientes, { ...address, cliente_id });
    keepMainAddress(company, cliente_id);
  });
}

const centro = {
  complemento: null,
  ponto_referencia: null,
  bairro: 'Centro',
  cidade: 'Campinas',
  estado: 'SP',
  cep: '13010050',
};
