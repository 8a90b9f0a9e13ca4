/*
 * Fills a store with demonstration data in steps that each run once. Users, staff and accesses
 * come first, then the businesses one by one: the company record, then its shares in the order
 * they are listed. A marker record is kept for each finished step, so a later run on the same
 * store adds only the steps without a marker.
 */
import { recordKind } from '../frame/record-kind.ts';
import type { Store } from '../frame/store.ts';
import { empresas, newEmpresa } from '../settings/records/empresas.ts';
import { fillAcessos } from '../shell/demo/acessos.ts';
import { demoOwner, fillUsuarios } from '../shell/demo/usuarios.ts';
import { fillColaboradores } from '../staff/demo/colaboradores.ts';
import { fillEstoqueInicial } from '../stock/demo/opening-stock.ts';
import type { Business } from './business.ts';
import { assistenciaBusiness } from './businesses/assistencia.ts';
import { barBusiness } from './businesses/bar.ts';
import { barbeariaBusiness } from './businesses/barbearia.ts';
import { locacaoBusiness } from './businesses/locacao.ts';
import { lojaBusiness } from './businesses/loja.ts';
import { mercadoBusiness } from './businesses/mercado.ts';
import { oficinaBusiness } from './businesses/oficina.ts';
import { pousadaBusiness } from './businesses/pousada.ts';
import { demoEmpresa } from './empresas.ts';
import { lojaGrandeBusiness } from './loja-grande/loja-grande.ts';

/** The first one opens after the login. */
const businesses: Business[] = [
  mercadoBusiness,
  barBusiness,
  lojaBusiness,
  oficinaBusiness,
  barbeariaBusiness,
  assistenciaBusiness,
  pousadaBusiness,
  locacaoBusiness,
];

/** An owner with a small believable business of each kind. */
export function fillWithDemonstration(store: Store, { largeShop = false } = {}): void {
  fillOnce(store, 'usuarios', () => fillUsuarios(store));
  fillOnce(store, 'colaboradores', () => fillColaboradores(store));
  fillOnce(store, 'acessos', () => fillAcessos(store));
  for (const business of businesses) {
    // Spread last, so that opening stock is filled after the business's own shares. The large shop
    // below goes without this step; its products are inserted with their stock.
    fillBusiness(store, { ...business, shares: { ...business.shares, estoqueInicial: fillEstoqueInicial } });
  }
  if (largeShop) fillBusiness(store, lojaGrandeBusiness);
}

function fillBusiness(store: Store, { name, empresa, shares }: Business): void {
  // Id and markers both come from the name, so a renamed business would be created anew beside the
  // old one.
  const companyId = demoEmpresa(name);
  fillOnce(store, name, () => {
    store.everything.insert(empresas, newEmpresa({ id: companyId, usuario_id: demoOwner, ...empresa }));
  });
  // A business that its owner has deleted gets no more shares.
  if (!store.everything.find(empresas, companyId)) return;
  for (const [share, fill] of Object.entries(shares)) {
    // Markers read like oficina/produtos, so a share added to a business later still reaches
    // stores filled before.
    fillOnce(store, `${name}/${share}`, () => fill({ companyId, company: store.company(companyId), store }));
  }
}

/** What was changed or deleted since stays so. */
function fillOnce({ everything }: Store, id: string, fill: () => void): void {
  if (everything.find(filledParts, id)) return;
  fill();
  // Written only after fill returns: a step that throws leaves no marker and is tried again on the
  // next run.
  everything.insert(filledParts, { id });
}

const filledParts = recordKind('demonstracao');
