import type { DemoCompany } from '../../demo/business.ts';
import { addPicture, type Drawing } from '../../products/demo/pictures.ts';
import { empresas } from '../records/empresas.ts';

/** The share of a business that shows a logo on its documents. */
export function showLogo(drawing: Drawing, colour: string) {
  return ({ store: { everything }, company, companyId }: DemoCompany): void => {
    if (everything.get(empresas, companyId).url_logo) return;
    everything.update(empresas, companyId, { url_logo: addPicture(company, drawing, colour, 'empresa') });
  };
}
