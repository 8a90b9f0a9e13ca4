import { comandasResources } from './comandas/resources.ts';
import { contractsResources } from './contracts/resources.ts';
import { customersResources } from './customers/resources.ts';
import { dataResources } from './data/resources.ts';
import { deliveryResources } from './delivery/resources.ts';
import type { Resource } from './frame/resource.ts';
import { lodgingResources } from './lodging/resources.ts';
import { payablesResources } from './payables/resources.ts';
import { printingResources } from './printing/resources.ts';
import { productsResources } from './products/resources.ts';
import { quotesResources } from './quotes/resources.ts';
import { reportsResources } from './reports/resources.ts';
import { saleResources } from './sale/resources.ts';
import { salesResources } from './sales/resources.ts';
import { schedulingResources } from './scheduling/resources.ts';
import { settingsResources } from './settings/resources.ts';
import { shellResources } from './shell/resources.ts';
import { staffResources } from './staff/resources.ts';
import { stockResources } from './stock/resources.ts';

/** The REST resources of every area. */
export const resources: Resource[] = [
  ...comandasResources,
  ...contractsResources,
  ...customersResources,
  ...dataResources,
  ...deliveryResources,
  ...lodgingResources,
  ...payablesResources,
  ...printingResources,
  ...productsResources,
  ...quotesResources,
  ...reportsResources,
  ...saleResources,
  ...salesResources,
  ...schedulingResources,
  ...settingsResources,
  ...shellResources,
  ...staffResources,
  ...stockResources,
];
