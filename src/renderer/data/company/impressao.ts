/*
 * Loads and saves the company's print settings from the view of this station, whose id goes with
 * both requests when it has one.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { getCompanyId } from '../session/session.ts';
import { getStationId } from '../session/station-id.ts';
import type { PrinterConfigMap, PrinterConfigPatch } from './impressao-record.ts';

export const configImpressaoQuery = () =>
  queryOptions({ queryKey: ['empresa-impressao', getCompanyId()], queryFn: buscarConfigImpressao });

/** The printers of this station. */
export async function buscarConfigImpressao(): Promise<PrinterConfigMap> {
  return (await apiClient.get<PrinterConfigMap>('/empresa/impressao', { params: thisStation() })).data;
}

export async function salvarConfigImpressao(config: PrinterConfigPatch): Promise<PrinterConfigMap> {
  // The station comes last in the spread, so its id wins over a `device_id` within `config`.
  return (await apiClient.patch<PrinterConfigMap>('/empresa/impressao', { ...config, ...thisStation() })).data;
}

function thisStation(): { device_id?: string } {
  const device_id = getStationId();
  // Without an id the field is left out altogether, not sent empty.
  return device_id ? { device_id } : {};
}
