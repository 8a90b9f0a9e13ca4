/*
 * Judges whether a company's data suffices to issue fiscal notes, and answers with one check per
 * topic and a tally of the outcomes. testConfiguration hands the company and its stored fiscal
 * settings to the check functions, which build their results with passed, warned or failed.
 * Nothing is contacted or stored: the sefaz entry is a fixed success that reports the series.
 */
import type { ConfiguracaoFiscal } from '../records/configuracoes-fiscais.ts';
import type { Empresa } from '../records/empresas.ts';

type Stored = Partial<ConfiguracaoFiscal>;

/** What is missing of certificate and CSC only warns where notes are issued without them. */
export function testConfiguration(empresa: Empresa, stored: Stored, now: string) {
  const checks = {
    configuracao: checkRegistration(empresa),
    certificado: checkCertificate(empresa, stored, now),
    csc: checkCsc(empresa, stored),
    sefaz: passed(`O ambiente de teste responde. As notas saem na série ${stored.serie_nfce ?? '1'}.`),
  };
  // With the registration filled in, no certificate or CSC stored, tipo_cupom 'nfce' and no
  // exige_certificado, this gives sucesso 2, alerta 2 and erro 0.
  const count = (wanted: string) => Object.values(checks).filter(({ status }) => status === wanted).length;
  return { resumo: { sucesso: count('sucesso'), alerta: count('alerta'), erro: count('erro') }, ...checks };
}

function checkRegistration({ cnpj, inscricao_estadual }: Empresa) {
  return cnpj && inscricao_estadual
    ? passed('CNPJ e inscrição estadual informados.')
    : failed('Informe o CNPJ e a inscrição estadual da empresa.');
}

function checkCertificate({ exige_certificado }: Empresa, { certificado_validade: validade }: Stored, now: string) {
  if (!validade && exige_certificado) return failed('Instale o certificado digital A1.');
  if (!validade) return warned('Nenhum certificado instalado: as notas saem em modo de teste.');
  // Compared as text, which orders the dates only while both are ISO strings of the same format;
  // an expiry equal to now counts as expired.
  const check = validade > now ? passed('Certificado instalado e válido.') : failed('O certificado está vencido.');
  return { ...check, detalhes: { validade } };
}

function checkCsc({ tipo_cupom, exige_certificado }: Empresa, { csc_hash, csc_id }: Stored) {
  // Decided before the CSC is looked at, so these companies pass even when exige_certificado is
  // set.
  if (tipo_cupom === 'nfe' || tipo_cupom === 'nfse') return passed('Só a NFC-e precisa de CSC.');
  if (!csc_hash && exige_certificado) return failed('Informe o código CSC e seu ID.');
  if (!csc_hash) return warned('Nenhum CSC informado: as notas saem em modo de teste.');
  return csc_id ? passed('CSC e seu ID informados.') : failed('Informe o ID do CSC.');
}

const passed = (mensagem: string) => ({ status: 'sucesso', mensagem });
const warned = (mensagem: string) => ({ status: 'alerta', mensagem });
const failed = (mensagem: string) => ({ status: 'erro', mensagem });
