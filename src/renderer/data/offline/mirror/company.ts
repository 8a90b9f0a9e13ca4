import type { PrinterConfig } from '../../company/impressao-record.ts';
import { getStationId } from '../../session/station-id.ts';
import { changedCompanyRow } from '../empresa/company.ts';
import { readPrinters, replacePrinters } from '../empresa/printers-rows.ts';
import { idText } from '../local-rows.ts';
import type { AnswerMirror } from './answer-mirror.ts';
import { mirrorRecord } from './records.ts';

/** The answer names this station's printers by destination. Those without an id are only defaults. */
export const mirrorPrinters: AnswerMirror = async ({ bridge, companyId, response: { meta: _, ...destinations } }) => {
  const printers = Object.values(destinations as Record<string, PrinterConfig | null>)
    .filter((printer) => printer?.id)
    .map((printer) => ({ ...printer, empresa_id: companyId }));
  if (printers.length === 0) return;
  const stored = await readPrinters(bridge, companyId);
  await replacePrinters(bridge, companyId, { station: getStationId(), stored, printers });
};

export const mirrorTipoCupom: AnswerMirror = async ({ bridge, companyId, response, payload }) => {
  const tipo_cupom = response.tipo_cupom || payload.tipo_cupom;
  if (!tipo_cupom) return;
  const { emite_nfse_venda_mista } = payload;
  const changes = { tipo_cupom, ...(emite_nfse_venda_mista !== undefined && { emite_nfse_venda_mista }) };
  const company = await changedCompanyRow(bridge, companyId, companyId, changes);
  if (company) await bridge.saveOfflineTables({ companyId, tables: { empresa: [company] } });
};

/** The owner may have edited another company than the present one. Business hours have their own table. */
export const mirrorCompany: AnswerMirror = async ({ bridge, response: { horarios_funcionamento: _, ...company } }) => {
  if (!company.id) return;
  await bridge.saveOfflineTables({ companyId: idText(company.id), tables: { empresa: [company] } });
};

export const mirrorBusinessHours = mirrorRecord('empresa_horario_funcionamento');
