/*
 * Keeps a company's fiscal settings, which are spread over two records: the tax regime and state
 * registration belong to the company, the rest to its fiscal configuration. A save checks the
 * whole body, splits it between the two and answers with them joined again. The CSC is stored only
 * as a hash and answered as a mask. A certificate takes its own route, where just its expiry date
 * is kept, and the test route judges what is stored.
 */
import { formatDateBR } from '../../../src/renderer/data/dates.ts';
import { SETTINGS_TAB_PERMISSIONS } from '../../../src/renderer/settings/settings-tab-rules.ts';
import { hashPassword } from '../../frame/password.ts';
import type { StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { dayInBrazil } from '../../frame/sao-paulo-time.ts';
import { certificateExpiry } from '../fiscal/certificate-expiry.ts';
import { testConfiguration } from '../fiscal/test-configuration.ts';
import { ownCompany } from '../own-company.ts';
import {
  type ConfiguracaoFiscal,
  configuracoesFiscais,
  fiscalConfigurationOf,
} from '../records/configuracoes-fiscais.ts';
import { type Empresa, empresas } from '../records/empresas.ts';

const { nfe: FISCAL_TAB, geral: GENERAL_TAB } = SETTINGS_TAB_PERMISSIONS;

export const fiscalConfiguracaoResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/fiscal', ({ caller, company }) => {
    if (!caller.may(GENERAL_TAB)) caller.demandPermission(FISCAL_TAB);
    const stored = fiscalConfigurationOf(company);
    if (!stored) throw new Refusal(404, 'NAO_ENCONTRADO', 'A empresa ainda não tem configuração fiscal.');
    return answerOf(stored, ownCompany({ caller, company }));
  });

  routes.withBody<FiscalBody>().post('/fiscal', ({ caller, company, body }) => {
    // The regime can be saved from the general tab too, but only by itself: with serie_nfce beside
    // it the joined keys read 'regime_tributario,serie_nfce', and the fiscal permission is
    // demanded.
    const isRegimeAlone = Object.keys(body).join() === 'regime_tributario';
    if (!(isRegimeAlone && caller.may(GENERAL_TAB))) caller.demandPermission(FISCAL_TAB);

    // Must come before both writes, so that one wrong value leaves the company and the
    // configuration untouched.
    const { regime_tributario, inscricao_estadual, csc_codigo, ...fields } = checkedFields(body);
    const empresa = everything.update(empresas, ownCompany({ caller, company }).id, {
      ...(regime_tributario && { regime_tributario }),
      ...(inscricao_estadual !== undefined && { inscricao_estadual }),
    });
    // Without a code in the body csc_hash is not mentioned, and the stored one stays.
    return answerOf(keep(company, { ...fields, ...(csc_codigo && { csc_hash: hashPassword(csc_codigo) }) }), empresa);
  });

  routes.withBody<CertificateBody>().post('/fiscal/certificado', ({ caller, company, body, now }) => {
    caller.demandPermission(FISCAL_TAB);
    // Decoding base64 this way doesn't throw on bad input, so a broken file is first noticed when
    // certificateExpiry tries to open it.
    const file = Buffer.from(String(body.certificado_base64), 'base64');
    const certificado_validade = certificateExpiry(file, String(body.senha));
    // The two are compared as text, which follows time only while both are written in the same
    // form. A certificate that expires at this very moment is refused.
    if (certificado_validade <= now) {
      // The day is the one in Brazil: 01:00 UTC on the 8th is still the 7th there.
      const expiry = formatDateBR(dayInBrazil(certificado_validade));
      throw new Refusal(400, 'CERTIFICADO_VENCIDO', `Este certificado venceu em ${expiry}. Escolha o arquivo do novo.`);
    }
    keep(company, { certificado_validade });
    return { certificado_a1_ativo: true, certificado_validade };
  });

  routes.get('/fiscal/testar', ({ caller, company, now }) => {
    caller.demandPermission(FISCAL_TAB);
    // A company that has saved nothing is tested as an empty configuration, not answered with 404
    // as in the plain read.
    return testConfiguration(ownCompany({ caller, company }), fiscalConfigurationOf(company) ?? {}, now);
  });
};

/**
 * Takes csc_hash out before the rest is spread into the answer, so the hash can't leave the
 * server. The mask only tells that a code is stored.
 */
function answerOf({ csc_hash, ...stored }: ConfiguracaoFiscal, { regime_tributario, inscricao_estadual }: Empresa) {
  return {
    ...stored,
    regime_tributario,
    inscricao_estadual,
    certificado_a1_ativo: Boolean(stored.certificado_validade),
    ...(csc_hash && { csc_codigo_encrypted: '********' }),
  };
}

/**
 * Creates the configuration on the first save and updates it afterwards, so a company has one.
 */
function keep(company: Records, changes: Partial<ConfiguracaoFiscal>): ConfiguracaoFiscal {
  const known = fiscalConfigurationOf(company);
  return known
    ? company.update(configuracoesFiscais, known.id, changes)
    : company.insert(configuracoesFiscais, changes);
}

/** The writable fields of a body; one wrong value refuses it whole. */
function checkedFields(body: FiscalBody): FiscalBody {
  // Goes through the known fields, not through those sent, so a certificado_validade or csc_hash
  // in the body is dropped silently. A field left out is skipped, while null has to pass its rule.
  const sent = Object.entries(writable).flatMap(([field, [isRight, refusal]]) => {
    const value = body[field as keyof FiscalBody];
    if (value === undefined) return [];
    if (!isRight(value)) throw new Refusal(400, 'DADOS_INVALIDOS', refusal);
    return [[field, value]];
  });
  return Object.fromEntries(sent);
}

type Rule = (value: unknown) => boolean;

const text = (form: RegExp) => (value: unknown) => typeof value === 'string' && form.test(value);
/**
 * NaN fails both comparisons and is refused.
 */
const numberUpTo = (most: number) => (value: unknown) => typeof value === 'number' && value >= 0 && value <= most;
/**
 * For fields that may be emptied with null.
 */
const orNull = (rule: Rule) => (value: unknown) => value === null || rule(value);
const isFlag = (value: unknown) => typeof value === 'boolean';

/**
 * The Record type demands a rule for every field of FiscalBody, so a new field doesn't compile
 * without one. The patterns need ^ and $ to judge the whole text: serie_nfce takes '7' but not
 * '1234'. The s flag lets the additional information run over several lines.
 */
const writable: Record<keyof FiscalBody, [isRight: Rule, refusal: string]> = {
  inscricao_estadual: [text(/^.*$/), 'Inscrição estadual inválida.'],
  regime_tributario: [
    text(/^(mei|simples_nacional|lucro_(presumido|real|arbitrado)|imune_isento)$/),
    'Regime tributário inválido.',
  ],
  ambiente: [text(/^(homologacao|producao)$/), 'Ambiente de emissão inválido.'],
  serie_nfce: [text(/^\d{1,3}$/), 'A série deve ter de 1 a 3 dígitos.'],
  serie_nfce_reserva: [orNull(text(/^\d{0,3}$/)), 'A série reserva deve ter até 3 dígitos.'],
  percentual_imposto_aproximado: [orNull(numberUpTo(100)), 'O imposto aproximado deve ficar entre 0 e 100%.'],
  informacoes_complementares: [text(/^.{0,2000}$/s), 'As informações complementares têm até 2000 caracteres.'],
  csc_id: [text(/^\d{0,6}$/), 'O ID do CSC deve ter até 6 dígitos.'],
  csc_codigo: [text(/^[\dA-F-]{36}$/i), 'O código CSC deve ter 36 caracteres.'],
  inscricao_municipal: [text(/^\d{0,15}$/), 'A inscrição municipal deve ter até 15 dígitos.'],
  aliquota_iss: [numberUpTo(Number.POSITIVE_INFINITY), 'Alíquota ISS inválida.'],
  codigo_tributacao_nacional: [text(/^\d{6}$/), 'O código de tributação nacional tem 6 dígitos.'],
  serie_dps: [text(/^\d{1,5}$/), 'A série DPS deve ter de 1 a 5 dígitos.'],
  iss_retido: [isFlag, 'Informe se o ISS é retido.'],
  incentivador_cultural: [isFlag, 'Informe se a empresa é incentivadora cultural.'],
};

/**
 * Leaves out what the server sets itself. The three fields added are the two kept on the company
 * and the plain code, which is hashed before it is stored.
 */
interface FiscalBody extends Omit<ConfiguracaoFiscal, keyof StoredRecord | 'csc_hash' | 'certificado_validade'> {
  inscricao_estadual?: string;
  regime_tributario?: Empresa['regime_tributario'];
  csc_codigo?: string;
}

interface CertificateBody {
  certificado_base64: string;
  senha: string;
}
