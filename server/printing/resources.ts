/*
 * Lists the route groups that belong to printing, at present a single one.
 */
import type { Resource } from '../frame/resource.ts';
import { empresaImpressaoDocumentosResource } from './resources/empresa-impressao-documentos.ts';

export const printingResources: Resource[] = [empresaImpressaoDocumentosResource];
