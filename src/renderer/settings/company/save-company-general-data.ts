import { buscarEmpresaPorId, editarEmpresa } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { uploadImage } from '../../shell/upload-image.ts';
import { salvarConfiguracaoFiscal } from '../fiscal/configuracao-fiscal.ts';
import { withShownDefaults } from '../frame/shown-defaults.ts';
import type { CaixaModoEmpresa, GeneralForm } from './general-form.ts';

interface GeneralData {
  /** Holds a tax regime only when the user chose it: the one that shows may be a default. */
  changes: Partial<GeneralForm>;
  shown: CaixaModoEmpresa;
  newLogo: File | null;
}

export async function saveCompanyGeneralData(
  company: Empresa,
  { changes, shown, newLogo }: GeneralData,
): Promise<void> {
  const { modo_caixa, caixa_fechamento_diario } = shown;
  const cashMode = await withShownDefaults<CaixaModoEmpresa>({}, { modo_caixa, caixa_fechamento_diario }, company, () =>
    buscarEmpresaPorId(company.id),
  );
  const saved = { ...cashMode, ...changes, ...(newLogo && { url_logo: await uploadImage(newLogo, 'empresa') }) };
  const { regime_tributario, ...withoutRegime } = saved;
  const hasFiscalCall = regime_tributario !== undefined && !isOfflineMode();
  const body = hasFiscalCall ? withoutRegime : saved;
  await Promise.all([
    Object.keys(body).length > 0 && editarEmpresa(company.id, body),
    hasFiscalCall && salvarConfiguracaoFiscal({ regime_tributario }),
  ]);
}
