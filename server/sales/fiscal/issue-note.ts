/*
 * Issues the notes of a sale in three steps: `issueNote` checks that the sale may have one,
 * `draftNote` builds it from the sale's items, and `authorize` gives it number, key and protocol
 * and stores it. Drafting stores nothing, so a draft can be made without using up a number. The
 * stored notes are the only state: both the next number and a sale's latest note are read from
 * them.
 */
import { noteNames } from '../../../src/renderer/sales/nota-fiscal-record.ts';
import type { Caller } from '../../frame/caller.ts';
import type { Records } from '../../frame/records.ts';
import { fiscalConfigurationOf } from '../../settings/records/configuracoes-fiscais.ts';
import type { Empresa } from '../../settings/records/empresas.ts';
import { type NotaFiscal, type NoteDraft, notasFiscais, type TipoNota } from '../records/notas-fiscais.ts';
import { isService, type Venda } from '../records/vendas.ts';
import { soldLines } from '../sold-lines.ts';
import { accessKey } from './access-key.ts';
import { additionalData } from './additional-data.ts';
import { type Recipient, recipientOf } from './recipient.ts';
import { refusedNote } from './refused-note.ts';

/**
 * Goes into the access key without padding, so each needs exactly two digits.
 */
const modelos = { nfce: '65', nfe: '55', nfse: '56' };

/** A sale's goods are taxed once, by an NFC-e or by an NF-e. */
const alternatives = { nfce: ['nfe'], nfe: ['nfce'], nfse: [] } as const;

/** The tax authority in its test mode authorises at once whatever is complete. */
export function issueNote(
  caller: Caller,
  empresa: Empresa,
  venda: Venda,
  tipo: TipoNota,
  sent: Recipient,
  emissao?: string,
): NotaFiscal {
  const { company } = caller;
  if (venda.status !== 'concluida') throw refusedNote('A venda foi cancelada.');
  // Only the latest note of each kind counts, so a cancelled one makes room for another. An 'nfse'
  // has no alternative, which lets a sale of goods and services have one note for each part.
  const issued = [tipo, ...alternatives[tipo]].find(
    (kind) => latestNote(company, venda.id, kind)?.status === 'autorizada',
  );
  if (issued) throw refusedNote(`A venda já tem uma ${noteNames[issued]} autorizada.`);
  return authorize(company, empresa, draftNote(caller, empresa, venda, tipo, sent), emissao);
}

/** Gives a note the next number of its kind and series, its key and its protocol. */
export function authorize(
  company: Records,
  empresa: Empresa,
  draft: NoteDraft,
  emissao = new Date().toISOString(),
): NotaFiscal {
  const { tipo, serie } = draft;
  if (empresa.exige_certificado) demandFiscalSetup(company, tipo, emissao);
  // Cancelled notes count too: after three notes, one of them cancelled, the next is number 4.
  // This relies on notes staying stored, since a removed one would make a number come up twice.
  const numero = 1 + company.count(notasFiscais, { where: { tipo, serie } });
  const chave = accessKey({
    estado: empresa.estado_id,
    cnpj: empresa.cnpj,
    modelo: modelos[tipo],
    serie,
    numero,
    emissao,
  });
  // Always 15 digits for numbers of up to ten: a key that starts with 3524 and the number 7 give
  // 135240000000007.
  const protocolo = `1${chave.slice(0, 4)}${String(numero).padStart(10, '0')}`;
  return company.insert(notasFiscais, { ...draft, numero, chave, protocolo, criado_em: emissao });
}

function demandFiscalSetup(company: Records, tipo: TipoNota, emissao: string): void {
  const { certificado_validade, csc_hash } = fiscalConfigurationOf(company) ?? {};
  // Compared as text, which matches the order of time only while both are ISO dates.
  const isValid = certificado_validade && certificado_validade > emissao;
  // The certificate is asked for first; the CSC matters for an 'nfce' alone. Otherwise `missing`
  // is falsy and nothing is thrown.
  const missing = !isValid ? 'certificado digital válido' : tipo === 'nfce' && !csc_hash && 'código CSC';
  if (missing)
    throw refusedNote(`Empresa sem ${missing}. Informe-o em Configurar Fiscal, nas configurações da empresa.`);
}

/** The note as it would be issued, without number and key. */
export function draftNote(caller: Caller, empresa: Empresa, venda: Venda, tipo: TipoNota, sent: Recipient) {
  const sold = soldLines(venda);
  // Services go on an 'nfse' and goods on the other kinds, so a mixed sale gives each note just
  // its part.
  const lines = sold.filter(({ item }) => isService(item) === (tipo === 'nfse'));
  if (lines.length === 0) throw refusedNote(`A venda não tem itens para a ${noteNames[tipo]}.`);
  const sum = lines.reduce((total, { receita_centavos }) => total + receita_centavos, 0);
  // A note that covers all lines takes the sale's own total, so the two can't differ. With 10000
  // centavos of goods and 5000 of services, an 'nfe' has 10000.
  const total_centavos = lines.length === sold.length ? venda.total_centavos : sum;
  return {
    tipo,
    venda_id: venda.id,
    numero_venda: venda.numero_venda,
    status: 'autorizada' as const,
    serie: seriesOf(caller.company, tipo),
    emitente: { nome: empresa.nome, cnpj: empresa.cnpj },
    destinatario: recipientOf(caller, venda, tipo, sent),
    itens: lines.map(({ item: { descricao, quantidade }, receita_centavos: total_centavos }) => ({
      descricao,
      quantidade,
      total_centavos,
    })),
    total_centavos,
    ...(tipo !== 'nfse' && { dados_adicionais: additionalData(caller.company, total_centavos) }),
    motivo_cancelamento: null,
  };
}

export function seriesOf(company: Records, tipo: TipoNota): string {
  // NFC-e and NF-e share a series, but `authorize` counts by kind as well, so their numbers run
  // separately.
  return fiscalConfigurationOf(company)?.[tipo === 'nfse' ? 'serie_dps' : 'serie_nfce'] ?? '1';
}

export function latestNote(company: Records, venda_id: string, tipo: TipoNota): NotaFiscal | undefined {
  return company.list(notasFiscais, { where: { venda_id } }).findLast((nota) => nota.tipo === tipo);
}
