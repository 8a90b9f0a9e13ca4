/*
 * Joins the municipal fields, their check and their save into one object for the step. The wizard
 * passes in the saving object, so its busy state is shared with the wizard's other saves.
 */
import { useForm } from '../../../shell/form/use-form.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { refusalToast } from '../../frame/failure-toasts.ts';
import type { ConfiguracaoFiscal } from '../configuracao-fiscal-record.ts';
import { refreshFiscalSetup, type Saving, type ToastText } from '../wizard/fiscal-setup.ts';
import { saveFiscalStep } from '../wizard/save-fiscal-step.ts';
import { checkMunicipal, municipalErrorTitle, municipalValuesOf } from './municipal-form.ts';

/** Where the two wizards word the same form differently. */
export interface MunicipalTexts {
  note: string;
  saved: ToastText;
  failure: ToastText;
}

export type MunicipalForm = ReturnType<typeof useMunicipalForm>;

export function useMunicipalForm(stored: ConfiguracaoFiscal, saving: Saving, texts: MunicipalTexts) {
  const form = useForm({ initial: municipalValuesOf(stored), followsRecord: true, check: checkMunicipal });

  function saveNfseMunicipal(): void {
    // A refused form stops here, before anything is written. The error's message serves as the
    // toast's text and also selects its title.
    if (!form.validate((message) => toast.error(municipalErrorTitle(message), message))) return;
    void saving.run({
      write: () => saveFiscalStep(form, stored),
      success: texts.saved,
      failure: refusalToast(...texts.failure),
      refresh: refreshFiscalSetup,
    });
  }

  // The added names come after the spread, so they would win over equal names in the form.
  return { ...form, texts, isSaving: saving.isSaving, saveNfseMunicipal };
}
