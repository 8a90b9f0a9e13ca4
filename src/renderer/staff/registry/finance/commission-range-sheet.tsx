import { refusalMessage } from '../../../data/api-error.ts';
import { keepDecimal } from '../../../data/numbers.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { SideSheet } from '../../../shell/ui/dialogs/side-sheet.tsx';
import { useEnterInField } from '../../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { FaixaComissao } from '../../comissao-record.ts';
import { atualizarFaixaComissao, criarFaixaComissao } from '../../comissoes.ts';
import { checkCommissionRange, commissionRangeFormOf } from './commission-range-form.ts';

interface CommissionRangeSheetProps {
  colaboradorId: string;
  /** None for a new one. */
  faixa: FaixaComissao | undefined;
  example: string;
  /** Reads the list again. */
  refresh: () => Promise<unknown>;
  onClose: () => void;
}

/** Mounted once per opening. */
export function CommissionRangeSheet({ colaboradorId, faixa, example, refresh, onClose }: CommissionRangeSheetProps) {
  const form = useForm({ initial: commissionRangeFormOf(faixa), check: checkCommissionRange });
  const { values } = form;
  const saving = useSave();
  const canSave = values.percentual.trim() !== '';
  const enter = useEnterInField(() => canSave && save());

  function save() {
    if (!form.validate((message) => toast.error(message))) return;
    void saving.run({
      write: (once) =>
        faixa
          ? atualizarFaixaComissao(colaboradorId, faixa.id, form.body)
          : criarFaixaComissao(colaboradorId, once(form.body)),
      success: faixa ? 'Faixa atualizada' : 'Faixa criada',
      failure: (error) =>
        toast.error('Erro ao salvar', refusalMessage(error, 'Não foi possível salvar a faixa de comissão.')),
      refresh,
      onSaved: onClose,
    });
  }

  return (
    <SideSheet
      open
      onOpenChange={(open) => !open && onClose()}
      title={faixa ? 'Editar faixa' : 'Nova faixa de comissão'}
      className="w-md"
      isLocked={saving.isSaving}
      footer={
        <>
          <Button onClick={onClose} className="max-sm:h-12 max-sm:flex-1">
            Cancelar
          </Button>
          <SaveButton loading={saving.isSaving} disabled={!canSave} onSave={save} className="max-sm:h-12 max-sm:flex-1">
            {faixa ? 'Salvar' : 'Criar'}
          </SaveButton>
        </>
      }
    >
      <div ref={enter}>
        <div ref={form.ref} className="space-y-4">
          <p className="text-ink-muted">Ex: "{example}".</p>
          <Switch
            aria-label="Sem limite"
            className="w-full rounded-card bg-canvas px-4 py-3"
            checked={values.semLimite}
            onCheckedChange={(semLimite) => form.change({ semLimite })}
          >
            <span>
              <span className="block font-medium">Sem limite</span>
              <span className="block text-xs text-ink-muted">Última faixa, captura tudo acima do limite anterior.</span>
            </span>
          </Switch>
          {!values.semLimite && (
            <Field label="Até (R$)" error={form.errors.limite}>
              <TextField autoFocus inputMode="decimal" placeholder="Ex: 30000" {...form.text('limite', keepDecimal)} />
            </Field>
          )}
          <Field label="Percentual (%)" error={form.errors.percentual}>
            <TextField inputMode="decimal" placeholder="Ex: 0,4" {...form.text('percentual', keepDecimal)} />
          </Field>
        </div>
      </div>
    </SideSheet>
  );
}
