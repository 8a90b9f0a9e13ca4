/*
 * Edits when and with what text customers are warned on WhatsApp before a contract expires. The
 * stored settings are read first and seed a form; until they arrive a skeleton or an error with a
 * retry takes the form's place. Saving posts the checked body, refreshes the settings query and
 * closes the dialog. The day and message sections show while the switch is on, but their values
 * stay in the form and are sent either way.
 */
import { BellRing } from 'lucide-react';
import { toastApiError } from '../../data/api-error.ts';
import { useSettingsRead } from '../../settings/frame/use-settings-read.ts';
import { daysLabel, withChoice } from '../../settings/notifications/notice-choices.ts';
import { PresetChips } from '../../settings/notifications/preset-chips.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { SwitchRow } from '../../shell/ui/fields/switch-row.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { notificacoesContratoQuery, salvarNotificacoesContrato } from '../notificacoes-contrato.ts';
import { CONTRACT_NOTICE_DAYS, normalizeNotificacoesContrato } from '../notificacoes-contrato-record.ts';
import { CONTRACT_MESSAGE_TOKENS } from './mensagem-contrato-record.ts';
import { TokenMessageField } from './token-message-field.tsx';

interface ContractDueNoticeSettingsDialogProps {
  isOpen: boolean;
  onClose: () => void;
}

/** The automatic messages before contracts fall due, which the company's settings have too. */
export function ContractDueNoticeSettingsDialog({ isOpen, onClose }: ContractDueNoticeSettingsDialogProps) {
  // The inner component is mounted while the dialog is open, so each opening starts from the
  // stored settings and drops edits that weren't saved.
  return isOpen && <OpenSettings onClose={onClose} />;
}

function OpenSettings({ onClose }: { onClose: () => void }) {
  const { data, hasFailed, isFetching, retry } = useSettingsRead(notificacoesContratoQuery());
  // Gives the form a complete shape before the answer arrives: switched off, 3 days, no own
  // message. These are placeholders, which is why `isReady` below depends on `data` and not on
  // `stored`.
  const stored = data ?? normalizeNotificacoesContrato();
  const form = useForm({
    initial: { ...stored, mensagem_personalizada: stored.mensagem_personalizada ?? '' },
    isReady: data !== undefined,
    // The text box needs a string while the record uses null for the server's text, so the value
    // is converted both ways. A message of spaces alone is trimmed to nothing and saved as null.
    // No field is refused here: `errors` is empty.
    check: (values) => ({
      body: { ...values, mensagem_personalizada: values.mensagem_personalizada.trim() || null },
      errors: {},
    }),
  });
  const saving = useSave();

  // Stops when validation refuses the form. Otherwise the body built by `check` is written, and a
  // failure shows a toast and leaves the dialog open with what was typed, because `onClose` is
  // passed for the saved case.
  function save() {
    if (!form.validate()) return;
    void saving.run({
      write: () => salvarNotificacoesContrato(form.body),
      success: 'Salvo com sucesso',
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível salvar a configuração.'),
      refresh: [notificacoesContratoQuery().queryKey],
      onSaved: onClose,
    });
  }

  /** One day is always chosen. */
  function chooseDay(day: number, isChosen: boolean) {
    // Works from the form's current values, not from those of the last render.
    form.change(({ avisar_antes_dias }) => {
      // With [3] chosen, switching 3 off gives an empty list, so an empty change is returned and 3
      // stays chosen. With [3, 7], switching 3 off leaves [7].
      const days = withChoice(avisar_antes_dias, day, isChosen);
      return days.length > 0 ? { avisar_antes_dias: days } : {};
    });
  }

  // Save is disabled until the form is ready, which keeps the placeholder settings from being
  // written over the stored ones. A failed read is tested before readiness, so the error and its
  // retry come first.
  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<BellRing />}
      title="Notificação de vencimento"
      subtitle="Avise o cliente pelo WhatsApp antes do contrato vencer."
      saveText="Salvar"
      loading={saving.isSaving}
      disabled={!form.isReady}
      onSave={save}
      onClose={onClose}
    >
      {hasFailed ? (
        <ErrorState retrying={isFetching} onRetry={retry} />
      ) : form.isReady ? (
        <div ref={form.ref} className="space-y-6">
          <SwitchRow
            label="Avisar cliente antes do vencimento"
            hint="Desligado por padrão. Quando ligado, envia uma mensagem de WhatsApp pro telefone cadastrado do cliente do contrato, usando a conexão de WhatsApp da empresa."
            {...form.field('ativo')}
          />
          {form.values.ativo && (
            <>
              <TitledSection
                title="Avisar quantos dias antes"
                description="Selecione um ou mais prazos antes da data de vencimento do contrato."
              >
                <PresetChips
                  values={CONTRACT_NOTICE_DAYS}
                  chosen={form.values.avisar_antes_dias}
                  label={daysLabel}
                  onChoose={chooseDay}
                />
              </TitledSection>
              <TitledSection
                title="Mensagem personalizada (opcional)"
                description="Deixe em branco para usar a mensagem padrão. Clique numa variável pra inserir ela na mensagem — o sistema troca pelo valor real de cada contrato na hora de enviar."
              >
                <TokenMessageField
                  label="Mensagem personalizada (opcional)"
                  tokens={CONTRACT_MESSAGE_TOKENS}
                  placeholder={'Ex: "Olá {nome}, seu contrato #{numero} venceu há {dias} dia(s)..."'}
                  {...form.field('mensagem_personalizada')}
                />
              </TitledSection>
            </>
          )}
        </div>
      ) : (
        <SkeletonBlock className="h-16" />
      )}
    </FormModal>
  );
}
