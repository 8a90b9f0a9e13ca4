/*
 * Edits the printer of one destination, or adds one to a destination that is still without. Saving
 * and removing both pass through savePrinter, which reads the stored settings, replaces the fields
 * of this destination and puts the answer into the query cache. Both are run by store under a
 * single useSave, whose state locks the sheet and its buttons, and which closes the sheet once
 * saved.
 */
import { useState } from 'react';
import { buscarConfigImpressao, configImpressaoQuery, salvarConfigImpressao } from '../../data/company/impressao.ts';
import { queryClient } from '../../data/query-client.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { type Save, useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { EditorSheet } from '../frame/editor-sheet.tsx';
import { refusalToast } from '../frame/failure-toasts.ts';
import { PrinterConnectionFields } from './printer-connection-fields.tsx';
import {
  DEFAULT_PRINTER_FORM,
  type DestinationPrinter,
  type ImpressoraDestino,
  isPrinterConfigured,
  printerAddress,
  printerFormFromConfig,
  removedPrinter,
  withPrinter,
} from './printer-form.ts';
import { PrinterOutputFields } from './printer-output-fields.tsx';

interface PrinterEditorProps {
  /** Of all destinations. */
  printers: readonly DestinationPrinter[];
  /** The names of the printers that Windows has. */
  choices: readonly string[];
  /** Without one, a printer is added. */
  edited?: DestinationPrinter;
  onClose: () => void;
}

export function PrinterEditor({ printers, choices, edited, onClose }: PrinterEditorProps) {
  // Fixed when the sheet opens. A save updates the cached settings, and a list that followed them
  // would lose the chosen destination while the sheet is still open.
  const [vacant] = useState(() => printers.filter(({ form }) => !isPrinterConfigured(form)));
  // Empty when nothing is edited and every destination already has a printer.
  const [destino, setDestino] = useState((edited ?? vacant[0])?.key ?? '');
  // The form itself reports no errors. What holds back an incomplete printer is the save button,
  // which stays disabled until printerAddress finds the name, host or port that the mode needs.
  const form = useForm({ initial: edited?.form ?? DEFAULT_PRINTER_FORM, check: (body) => ({ body, errors: {} }) });
  const saving = useSave();
  const [asksToRemove, setAsksToRemove] = useState(false);
  const { queryKey } = configImpressaoQuery();
  // Keeps the stored name on offer when Windows no longer lists it: "Laser" in the choices and
  // "Antiga" stored give both. With no choices the name is typed, and adding it here would wrongly
  // turn the text field into a list.
  const ownName = edited?.form.modo === 'sistema' && choices.length > 0 ? [edited.form.nome] : [];

  // If only the copies go from 1 to 2, just that field is laid over what is stored now. A new
  // printer sends its whole form instead.
  const savePrinterDestination = () =>
    store({
      row: 'save',
      // What an edit didn't touch stays as another station may have set it meanwhile.
      write: () =>
        form.sendChanges((changes) => savePrinter((stored) => (edited ? { ...stored, ...changes } : form.values))),
      success: edited ? 'Impressora atualizada' : 'Impressora adicionada',
      failure: refusalToast('Erro ao salvar', 'Nao foi possivel salvar as configuracoes de impressao.'),
    });

  // Nothing is deleted: the destination is saved with an empty name, host and device port, which
  // isPrinterConfigured then counts as vacant. That is why removing can share savePrinter.
  const removePrinterDestination = () =>
    store({
      row: 'remove',
      write: () => savePrinter(() => removedPrinter(edited?.isShared === true)),
      success: 'Impressora removida',
      failure: refusalToast('Erro ao remover', 'Nao foi possivel remover a configuracao da impressora.'),
    });

  // Settings are read again right before writing, because the patch carries those of the other
  // destinations too. Starting from an older copy would put back values that another station has
  // changed since.
  async function savePrinter(next: (stored: ImpressoraDestino) => ImpressoraDestino): Promise<void> {
    const stored = await buscarConfigImpressao();
    const printer = next(printerFormFromConfig(stored[destino], destino));
    queryClient.setQueryData(queryKey, await salvarConfigImpressao(withPrinter(stored, destino, printer)));
  }

  // The row that each save brings tells the buttons apart, so only the pressed one shows as busy
  // while all are disabled.
  const store = (save: Save<void>) => void saving.run({ ...save, refresh: [queryKey], onSaved: onClose });

  return (
    <EditorSheet
      title={edited?.title ?? 'Adicionar impressora'}
      description={edited?.description ?? 'Escolha o destino e configure a impressora.'}
      isLocked={saving.isSaving}
      onClose={onClose}
      footer={
        <>
          {edited && (
            <Button
              variant="danger-outline"
              className="mr-auto"
              busy={saving.isSavingRow('remove')}
              disabled={saving.isSaving}
              onClick={edited.isShared ? () => setAsksToRemove(true) : removePrinterDestination}
            >
              Remover
            </Button>
          )}
          {asksToRemove && (
            <ConfirmDialog
              title={`Remover "${edited?.title}"?`}
              description="Esta impressora é da rede. As estações que a compartilham também ficam sem ela."
              confirmText="Remover"
              variant="destructive"
              onClose={() => setAsksToRemove(false)}
              onConfirm={removePrinterDestination}
            />
          )}
          <Button disabled={saving.isSaving} onClick={onClose}>
            Cancelar
          </Button>
          <SaveButton
            loading={saving.isSavingRow('save')}
            disabled={saving.isSaving || !printerAddress(form.values)}
            onSave={savePrinterDestination}
          >
            {edited ? 'Aplicar' : 'Adicionar'}
          </SaveButton>
        </>
      }
    >
      {!edited && (
        <Field label="Destino">
          <Select
            autoFocus
            placeholder="Selecione o destino"
            options={vacant.map(({ key, title }) => ({ value: key, label: title }))}
            value={destino}
            onValueChange={setDestino}
          />
        </Field>
      )}
      <div ref={form.ref} className="contents">
        <PrinterConnectionFields form={form} choices={[...new Set([...choices, ...ownName])].filter(Boolean)} />
        <PrinterOutputFields form={form} destino={destino} />
      </div>
    </EditorSheet>
  );
}
