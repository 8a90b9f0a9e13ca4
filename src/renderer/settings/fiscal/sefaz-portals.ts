/**
 * Finds the tax authority's web address for a state. The São Paulo address is a constant because
 * it serves twice, as that state's own entry and as the fallback, so both change together.
 */
const SAO_PAULO = 'https://www.nfce.fazenda.sp.gov.br/NFCePortal/';

/** Each state's tax authority: where a company finds its state registration and generates its CSC. */
export const SEFAZ_PORTALS: Partial<Record<string, string>> = {
  AC: 'https://sefaz.ac.gov.br',
  AL: 'https://www.sefaz.al.gov.br',
  AM: 'https://www.sefaz.am.gov.br',
  AP: 'https://www.sefaz.ap.gov.br',
  BA: 'https://www.sefaz.ba.gov.br',
  CE: 'https://www.sefaz.ce.gov.br',
  DF: 'https://www.receita.fazenda.df.gov.br',
  ES: 'https://sefaz.es.gov.br',
  GO: 'https://www.economia.go.gov.br',
  MA: 'https://www.sefaz.ma.gov.br',
  MG: 'https://www.fazenda.mg.gov.br',
  MS: 'https://www.sefaz.ms.gov.br',
  MT: 'https://www.sefaz.mt.gov.br',
  PA: 'https://www.sefa.pa.gov.br',
  PB: 'https://www.sefaz.pb.gov.br',
  PE: 'https://www.sefaz.pe.gov.br',
  PI: 'https://www.sefaz.pi.gov.br',
  PR: 'https://www.fazenda.pr.gov.br',
  RJ: 'https://www.fazenda.rj.gov.br',
  RN: 'https://www.sefaz.rn.gov.br',
  RO: 'https://www.sefin.ro.gov.br',
  RR: 'https://www.sefaz.rr.gov.br',
  RS: 'https://www.sefaz.rs.gov.br',
  SC: 'https://www.sef.sc.gov.br',
  SE: 'https://www.sefaz.se.gov.br',
  SP: SAO_PAULO,
  TO: 'https://www.to.gov.br/sefaz',
};

/**
 * A state that isn't in the table gets the São Paulo portal, so the result is never undefined. The
 * keys are upper case and the lookup is exact: "RJ" finds its own portal, while "rj" falls back.
 */
export const cscPortalOf = (uf: string) => SEFAZ_PORTALS[uf] ?? SAO_PAULO;
