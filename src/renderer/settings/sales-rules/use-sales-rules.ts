/*
 * Holds the state of the sales rules form and its saving. The company record fills the form,
 * checkSalesRules turns the values into a body, and `write` sends what changed in up to two calls:
 * one for the fiscal type, one for the other rules. Being offline blocks the first call, so the
 * fiscal choice shown and the one sent both depend on it.
 */
import {
  atualizarTipoCupom,
  buscarEmpresaPorId,
  editarEmpresa,
  empresaAtualQuery,
  empresasQuery,
} from '../../data/company/empresa.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { useMenuAccess } from '../../shell/routing/menu-access.ts';
import { toast } from '../../shell/ui/toast.ts';
import { withShownDefaults } from '../frame/shown-defaults.ts';
import { announceTipoCupomChanged } from '../frame/tipo-cupom-changed.ts';
import { useSettingsForm } from '../frame/use-settings-form.ts';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { checkSalesRules, salesRulesFormOf } from './sales-rules-form.ts';

export function useSalesRules() {
  const isOffline = useOfflineMode();
  const { user, menus } = useMenuAccess();
  // A superadmin counts as having delivery even when the menu isn't among theirs.
  const hasDelivery = user?.papel === 'superadmin' || menus.has('delivery');
  const company = useSettingsRead(empresaAtualQuery());
  const stored = salesRulesFormOf(company.data);
  const form = useSettingsForm({
    reads: [company],
    initial: stored,
    check: (values) => checkSalesRules(values, hasDelivery),
  });
  // A type that was chosen before the line dropped can't be saved, so it doesn't show.
  const fiscal = isOffline ? stored.fiscal : form.values.fiscal;

  async function write(): Promise<void> {
    const companyId = getCompanyId();
    if (!companyId) throw new Error('Nenhuma empresa selecionada');
    await form.sendChanges(async ({ fiscal: chosen, ...changes }) => {
      // The fiscal choice is taken out of the full body, since it isn't a field that editarEmpresa
      // should get.
      const { fiscal: _, ...shown } = form.body;
      const rules = await withShownDefaults(changes, shown, company.data, () => buscarEmpresaPorId(companyId));
      // The type goes first. If this call fails, the rules are not sent either.
      if (chosen && !isOffline) await atualizarTipoCupom(chosen.tipo, chosen.withNfse);
      // With nothing but the type changed, `rules` can be empty, and then the second call is
      // skipped.
      if (Object.keys(rules).length > 0) await editarEmpresa(companyId, rules);
    });
    // Reached only after sendChanges has succeeded, so a failed save announces nothing.
    announceTipoCupomChanged();
  }

  const save = () =>
    form.save({
      write,
      success: 'Salvo com sucesso',
      failure: () => toast.error('Erro ao salvar', 'Não foi possível salvar as configurações.'),
      refresh: [empresasQuery().queryKey],
      // Offline, `fiscal` is the stored choice, as the chosen one was not sent.
      onSaved: () => isOffline && form.changeStored({ fiscal }),
    });

  return { form, fiscal, save, hasDelivery, isOffline };
}
