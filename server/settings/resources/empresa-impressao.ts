/*
 * Reads and saves which printer serves each kind of document, per station or shared. A save splits
 * the flat form with byDestination, normalises each part with printer and lets savePrinter replace
 * the earlier record; both routes answer with printersOf. An empty device_id marks a network
 * printer as shared, a rule that printer, savePrinter and printersOf rely on together.
 */
import { isPrinterSet } from '../../../src/renderer/data/company/impressao-record.ts';
import type { NewRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { type Impressora, impressoras } from '../records/impressoras.ts';

export const empresaImpressaoResource: Resource = ({ routes }) => {
  routes.get('/empresa/impressao', ({ company, query }) => printersOf(company, query.device_id ?? ''));

  routes
    .withBody<PrinterForm & { device_id?: string }>()
    .patch('/empresa/impressao', ({ caller, company, body: { device_id = '', ...fields } }) => {
      caller.demandPermission('empresa:configurar_impressao');
      // A destination named by even one field is rebuilt whole, its omitted fields taking the
      // defaults of printer; destinations not named stay as they are.
      for (const [tipo, form] of byDestination(fields)) savePrinter(company, device_id, printer(tipo, device_id, form));
      return printersOf(company, device_id);
    });
};

type PrinterForm = Record<string, unknown>;

/** The counter's fields stand alone, those of the others name their destination: impressora_cozinha_host. */
function byDestination(fields: PrinterForm): Map<string, PrinterForm> {
  const forms = new Map<string, PrinterForm>();
  for (const [key, value] of Object.entries(fields)) {
    // impressora_cozinha_host gives 'cozinha' and 'host'. A key that doesn't match, such as
    // largura_papel_mm, leaves an empty array, so the defaults make it a field of 'balcao'.
    const [, tipo = 'balcao', field = key] = destinationField.exec(key) ?? [];
    forms.set(tipo, { ...forms.get(tipo), [field === 'nome' ? 'impressora_nome' : field]: value });
  }
  return forms;
}

const destinationField =
  /^impressora_(.+)_(nome|modo_conexao|host|porta|porta_dispositivo|largura_papel_mm|quantidade_vias_cupom|auto_imprimir)$/;

function printer(tipo: string, device_id: string, form: PrinterForm): NewRecord<Impressora> {
  // Settled first because device_id, porta and porta_dispositivo depend on it; a missing or
  // unknown mode becomes 'sistema'.
  const modo_conexao = oneOf(['sistema', 'rede', 'porta'], form.modo_conexao);
  return {
    device_id: modo_conexao === 'rede' ? '' : device_id,
    tipo,
    impressora_nome: text(form.impressora_nome),
    modo_conexao,
    host: text(form.host) || null,
    porta: modo_conexao === 'rede' ? wholeNumber(form.porta, 9100) : null,
    porta_dispositivo: (modo_conexao === 'porta' && text(form.porta_dispositivo)) || null,
    largura_papel_mm: wholeNumber(form.largura_papel_mm, a4.includes(tipo) ? 210 : 80),
    quantidade_vias_cupom: wholeNumber(form.quantidade_vias_cupom, 1),
    modo_auto_impressao_venda: oneOf(['manual', 'nao_fiscal', 'fiscal'], form.modo_auto_impressao_venda),
    auto_imprimir: Boolean(form.auto_imprimir),
  };
}

/** A network printer takes the place of the station's own one and serves the other stations too. */
function savePrinter(company: Records, deviceId: string, saved: NewRecord<Impressora>): void {
  for (const { id, device_id } of company.list(impressoras, { where: { tipo: saved.tipo } })) {
    // For a printer that isn't on the network both comparisons name this station, so a shared one
    // remains.
    if (device_id === saved.device_id || device_id === deviceId) company.remove(impressoras, id);
  }
  company.insert(impressoras, saved);
}

/** A station's own printers come before the shared ones. */
function printersOf(company: Records, deviceId: string) {
  const usable = company
    .list(impressoras)
    .filter(({ device_id, modo_conexao }) => (device_id ? device_id === deviceId : modo_conexao === 'rede'));
  // Kinds beyond the fixed ones, such as 'cozinha'. One can occur twice, as a station's own and as
  // a shared printer, which the Set below evens out.
  const stations = usable.map(({ tipo }) => tipo).filter((tipo) => ![...first, ...last].includes(tipo));
  const printers = [...first, ...new Set(stations), ...last].map((tipo) => {
    const known = usable.filter((impressora) => impressora.tipo === tipo);
    const inRank = known.toSorted((one, other) => Number(!one.device_id) - Number(!other.device_id));
    // A shared printer that is set wins over an own one that isn't; if none is set, the own one
    // still comes first.
    const chosen = inRank.find(isPrinterSet) ?? inRank[0];
    // A null id tells that nothing is stored. porta comes after the spread because printer gives
    // null for the mode 'sistema'.
    return [tipo, chosen ?? { id: null, empresa_id: company.companyId, ...printer(tipo, deviceId, {}), porta: 9100 }];
  });
  return { ...Object.fromEntries(printers), meta: { device_id: deviceId, escopo: deviceId ? 'estacao' : 'global' } };
}

const first = ['balcao', 'comanda'];
/**
 * Paper for these is 210 mm wide unless the form says otherwise, for other kinds 80.
 */
const a4 = ['contrato', 'orcamento', 'documentos'];
const last = ['etiqueta', 'delivery', ...a4];

function oneOf<T extends string>(choices: [T, ...T[]], value: unknown): T {
  return choices.find((choice) => choice === value) ?? choices[0];
}

function text(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

function wholeNumber(value: unknown, otherwise: number): number {
  // Text such as '80mm' gives 80, and 0 is kept; only input without a leading number falls back to
  // otherwise.
  const number = Number.parseInt(String(value), 10);
  return Number.isNaN(number) ? otherwise : number;
}
