import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import {
  A4_PRINT_DESTINATIONS,
  PRINTER_PATCH_FIELDS,
  type PrinterConfig,
  type PrinterConfigPatch,
  printerPatchKey,
} from '../../company/impressao-record.ts';
import { leadingNumber } from '../../numbers.ts';
import { idText, isSet } from '../local-rows.ts';

/** The printer of a stored row, or of a destination that has none. */
export function printerConfig(row: OfflineRow): PrinterConfig {
  const config = {
    id: null,
    device_id: '',
    impressora_nome: '',
    host: null,
    criado_em: null,
    atualizado_em: null,
    ...row,
    modo_conexao: oneOf(['sistema', 'rede', 'porta'], row.modo_conexao),
    porta: row.porta === null ? null : wholeNumber(row.porta, usualPort),
    porta_dispositivo: trimmedText(row.porta_dispositivo) || null,
    largura_papel_mm: wholeNumber(row.largura_papel_mm, A4_PRINT_DESTINATIONS.includes(idText(row.tipo)) ? 210 : 80),
    quantidade_vias_cupom: wholeNumber(row.quantidade_vias_cupom, 1),
    modo_auto_impressao_venda: oneOf(['manual', 'nao_fiscal', 'fiscal'], row.modo_auto_impressao_venda),
    auto_imprimir: isSet(row.auto_imprimir),
  };
  return config as OfflineRow as unknown as PrinterConfig;
}

/** What a patch says about the printer of one destination. A network printer belongs to no station. */
export function patchedPrinter(patch: PrinterConfigPatch, tipo: string, station: string): PrinterConfig {
  const { nome, ...given } = Object.fromEntries(
    PRINTER_PATCH_FIELDS.map((field) => [field, patch[printerPatchKey(tipo, field)]]),
  );
  const config = printerConfig({ ...given, tipo });
  const isNetwork = config.modo_conexao === 'rede';
  return {
    ...config,
    device_id: isNetwork ? '' : station,
    impressora_nome: trimmedText(nome),
    host: trimmedText(config.host) || null,
    porta: isNetwork ? (config.porta ?? usualPort) : null,
    porta_dispositivo: config.modo_conexao === 'porta' ? config.porta_dispositivo : null,
    auto_imprimir: config.auto_imprimir && !printedByHand.includes(tipo),
  };
}

/** The counter has rules of its own for what prints after a sale. */
const printedByHand = ['balcao', 'etiqueta', ...A4_PRINT_DESTINATIONS];

const usualPort = 9100;

export function trimmedText(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/** The first choice stands for all that is none. */
function oneOf<Choice>(choices: readonly [Choice, ...Choice[]], value: unknown): Choice {
  return choices.find((choice) => choice === value) ?? choices[0];
}

/** "58mm" reads as 58. */
function wholeNumber(value: unknown, fallback: number): number {
  return Math.trunc(leadingNumber(idText(value)) ?? fallback);
}
