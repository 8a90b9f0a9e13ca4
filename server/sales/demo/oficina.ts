/*
 * Runs one day at the workshop from the opening at 8 to the closing at 18, driven by the list
 * `sales`. In each entry `note` names the kind of note to issue, or is null for none, and the
 * remaining fields go to `sellByName` as they are.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { issueNote } from '../fiscal/issue-note.ts';
import { moveCash, sellByName, timeOf } from './demo-sale.ts';

/** Yesterday at the workshop: a sale with each kind of note, and one that has none yet. */
export function fillVendasComNotas({ store, companyId }: DemoCompany): void {
  const at = (hour: number) => demoCall(store, companyId, demoOwner, timeOf(1, hour));
  const empresa = store.everything.get(empresas, companyId);

  moveCash(at(8), 'abertura', 150);
  for (const { hour, note, ...sale } of sales) {
    const call = at(hour);
    const venda = sellByName(call, sale);
    // The empty recipient leaves it to the sale's own customer to stand on the note.
    if (note) issueNote(call.caller, empresa, venda, note, {});
  }
  // Equal to the opening, because none of the sales is paid in 'dinheiro'.
  moveCash(at(18), 'fechamento', 150);
}

/**
 * The kind has to fit the basket and customer, or `issueNote` refuses: 'nfse' needs a service, the
 * others need goods, and 'nfe' also needs a customer with a full address.
 */
const sales = [
  { hour: 9.2, note: 'nfce', basket: { 'Vela de Ignição': 4 }, methods: ['pix'] },
  {
    hour: 11.5,
    note: 'nfe',
    basket: { 'Pastilha de Freio Dianteira': 2, 'Filtro de Óleo': 1 },
    methods: ['cartao_credito'],
    customer: 'Escola Pequeno Jardim Ltda',
  },
  {
    hour: 14.3,
    note: 'nfse',
    basket: { 'Alinhamento e balanceamento': 1 },
    methods: ['cartao_debito'],
    customer: 'Caio Fontana',
  },
  { hour: 16.8, note: null, basket: { 'Óleo de Motor 5W30 1 L': 4, 'Troca de óleo': 1 }, methods: ['pix'] },
] as const;
