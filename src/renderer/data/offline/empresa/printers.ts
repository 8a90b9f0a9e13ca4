import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import {
  A4_PRINT_DESTINATIONS,
  PRINTER_PATCH_FIELDS,
  type PrinterConfigMap,
  type PrinterConfigPatch,
  printerPatchKey,
  printerPatchOf,
} from '../../company/impressao-record.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { getStationId } from '../../session/station-id.ts';
import { idText, isDeleted, readTableSafe } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import type { OfflineChange } from '../save-offline-change.ts';
import { patchedPrinter, printerConfig, trimmedText } from './printers-config.ts';
import { predecessorOf, printersOfStation, readPrinters, replacePrinters } from './printers-rows.ts';

/** The printers of this station. */
export const buscarConfigImpressaoOffline: OfflineHandler<OfflineParams, PrinterConfigMap> = async (
  bridge,
  companyId,
) => {
  const station = getStationId();
  const [destinations, stored] = await Promise.all([
    readPrintDestinations(bridge, companyId),
    readPrinters(bridge, companyId),
  ]);
  const printers = printersOfStation(stored, station);
  const configs = destinations.map((tipo) => {
    return [tipo, printerConfig({ empresa_id: companyId, tipo, ...printers.get(tipo) })] as const;
  });
  const meta = { device_id: station, escopo: station ? 'estacao' : 'global' } as const;
  return Object.assign(Object.fromEntries(configs), { meta });
};

export const salvarConfigImpressaoOffline: OfflineHandler<PrinterConfigPatch, PrinterConfigMap> = async (
  bridge,
  companyId,
  patch,
) => {
  const station = trimmedText(patch.device_id) || getStationId();
  const [destinations, stored] = await Promise.all([
    readPrintDestinations(bridge, companyId),
    readPrinters(bridge, companyId),
  ]);
  const before = printerPatchOf(await buscarConfigImpressaoOffline(bridge, companyId, {}, ''));
  const changed = destinations.filter(
    (tipo) =>
      JSON.stringify(patchedPrinter(patch, tipo, station)) !== JSON.stringify(patchedPrinter(before, tipo, station)),
  );
  const now = new Date().toISOString();
  const printers = destinations.map((tipo) => {
    const printer = patchedPrinter(patch, tipo, station);
    const { id = newId(), criado_em = now } = predecessorOf(printer, stored) ?? {};
    return { ...printer, id, empresa_id: companyId, criado_em, atualizado_em: now };
  });
  const change: OfflineChange = {
    tipo: 'empresa_impressao_editar',
    referenciaTabela: 'empresa_impressora',
    referenciaId: companyId,
    payload: { device_id: station, ...Object.assign({}, ...changed.map((tipo) => patchOfDestination(patch, tipo))) },
  };
  await replacePrinters(bridge, companyId, { station, stored, printers }, [change]);
  return buscarConfigImpressaoOffline(bridge, companyId, {}, '');
};

/** The replay lays them over the printers that the server has by then. */
function patchOfDestination(patch: PrinterConfigPatch, tipo: string): PrinterConfigPatch {
  const keys = PRINTER_PATCH_FIELDS.map((campo) => printerPatchKey(tipo, campo));
  return Object.fromEntries(keys.filter((key) => key in patch).map((key) => [key, patch[key]]));
}

/** Everything that has a printer of its own, in the order of the settings. */
async function readPrintDestinations(bridge: TolvarinBridge, companyId: string): Promise<string[]> {
  const stations = await readTableSafe(bridge, 'estacoes_preparo', companyId);
  const codes = stations
    .filter((station) => !isDeleted(station))
    .toSorted((a, b) => finiteNumber(a.ordem) - finiteNumber(b.ordem))
    .map(({ codigo }) => idText(codigo));
  return ['balcao', 'comanda', ...codes, 'etiqueta', 'delivery', ...A4_PRINT_DESTINATIONS];
}
