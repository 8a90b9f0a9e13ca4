import type { Records } from '../frame/records.ts';
import type { Store } from '../frame/store.ts';
import type { Empresa } from '../settings/records/empresas.ts';

/**
 * One company of the demonstration's owner: a file in businesses/, and a line in demonstration.ts.
 * What an area adds to it is a share: a file named after the business in the area's demo/, and a line in `shares`.
 */
export interface Business {
  /** Its id is `demoEmpresa(name)`. */
  name: string;
  empresa: Pick<Empresa, 'nome'> & Partial<Empresa>;
  /** Filled in this order, and each once: a share under a new name also reaches data folders that exist already. */
  shares: Record<string, (business: DemoCompany) => void>;
}

export interface DemoCompany {
  companyId: string;
  company: Records;
  store: Store;
}
