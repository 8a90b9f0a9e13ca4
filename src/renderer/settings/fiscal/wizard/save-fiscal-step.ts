import { withShownDefaults } from '../../frame/shown-defaults.ts';
import { obterConfiguracaoFiscal, salvarConfiguracaoFiscal } from '../configuracao-fiscal.ts';
import type { ConfiguracaoFiscal } from '../configuracao-fiscal-record.ts';

interface StepForm<Body> {
  body: Body;
  sendChanges: <Answer>(send: (changes: Partial<Body>) => Promise<Answer>) => Promise<Answer>;
  markSaved: () => void;
}

/** Sends one step's fields, and those that are saved along with it. */
export async function saveFiscalStep<Body extends ConfiguracaoFiscal>(
  form: StepForm<Body>,
  stored: ConfiguracaoFiscal,
  alongWith: ConfiguracaoFiscal = {},
): Promise<void> {
  await form.sendChanges(async (changes) => {
    const shown = await withShownDefaults(changes, form.body, stored, obterConfiguracaoFiscal);
    const fields = { ...shown, ...alongWith };
    if (Object.keys(fields).length > 0) await salvarConfiguracaoFiscal(fields);
  });
  form.markSaved();
}
