/*
 * Edits the general part of the scheduling settings: the interval, the public booking link, and
 * how services and appointments are shown. It keeps no state of its own: values are read from the
 * shared form and each choice is written back to it, so nothing is stored until the dialog saves.
 * Copying the link is the one action that takes effect at once.
 */
import { Copy } from 'lucide-react';
import { copyText } from '../../data/copy-text.ts';
import { publicSiteBaseUrl } from '../../data/server-address.ts';
import { PresetChip } from '../../settings/notifications/preset-chips.tsx';
import type { FormFields } from '../../shell/form/use-form.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { AGENDA_INTERVAL_OPTIONS, type SchedulingSettingsForm } from './scheduling-settings-form.ts';

/**
 * Has a slash at both ends: the base address is joined in front without one, and the slug follows
 * directly, as in `/sistema/agendar/meu-link`.
 */
const BOOKING_PATH = '/sistema/agendar/';

export function GeneralTab({ form }: { form: FormFields<SchedulingSettingsForm> }) {
  // `change` takes a partial update for switches and chips, while `field` and `text` give props to
  // spread into a control.
  const { values, change, field, text } = form;
  const { intervalo_minutos, link_agendamento, link_ativado } = values;
  const address = publicSiteBaseUrl() + BOOKING_PATH;

  // Copies the slug as it stands in the form, even when it is not saved yet. It ends in one of
  // three toasts: no slug, copied, or not copied.
  async function copyLink() {
    // The empty slug is handled first, since otherwise the bare booking path would be copied.
    // Encoding keeps the slug a single path segment: 'minha agenda' becomes 'minha%20agenda', and
    // a slash becomes %2F.
    if (!link_agendamento) toast.error('Aviso', 'Nenhum link disponível para copiar.');
    else if (await copyText(address + encodeURIComponent(link_agendamento)))
      toast.success('Link copiado!', 'O link foi copiado para a área de transferência.');
    else toast.error('Erro', 'Não foi possível copiar o link.');
  }

  // The chips compare by strict equality, so a stored interval that is not among the options
  // leaves every chip unmarked. The slug field is drawn only while the link is on; switching it
  // off changes `link_ativado` alone, so the slug stays in the form and is there again when the
  // link is switched back on.
  return (
    <div className="space-y-6">
      <fieldset>
        <legend className="mb-3 text-base font-semibold">Intervalo entre agendamentos</legend>
        <div className="flex flex-wrap gap-1.5">
          {AGENDA_INTERVAL_OPTIONS.map(({ value, label, fullLabel }) => (
            <PresetChip
              key={value}
              title={fullLabel}
              ativo={value === intervalo_minutos}
              onClick={() => change({ intervalo_minutos: value })}
            >
              {label}
            </PresetChip>
          ))}
        </div>
      </fieldset>
      <TitledSection
        title="Link de compartilhamento"
        description="Ative o link para que seus clientes possam agendar online"
      >
        <Switch checked={link_ativado} onCheckedChange={(link_ativado) => change({ link_ativado })}>
          <span>
            <span className="block font-medium">Ativar link de agendamento</span>
            <span className="block text-xs text-ink-muted">
              {link_ativado
                ? 'O link está ativo e pode ser compartilhado com seus clientes'
                : 'O link está desativado e não pode ser acessado'}
            </span>
          </span>
        </Switch>
        {link_ativado && (
          <div className="mt-3 rounded-card bg-canvas p-4">
            <Field
              label="Slug personalizado"
              hint="Você pode personalizar o final do link. Use apenas letras, números e hífens."
            >
              <p className="mb-1.5 font-mono text-xs break-all text-ink-muted">{address.replace(/^https?:\/\//, '')}</p>
              <div className="flex gap-2">
                <TextField
                  placeholder="meu-link"
                  autoCapitalize="none"
                  spellCheck={false}
                  {...text('link_agendamento')}
                />
                <Button icon={<Copy />} title="Copiar link" onClick={copyLink}>
                  Copiar
                </Button>
              </div>
            </Field>
          </div>
        )}
      </TitledSection>
      <TitledSection
        title="Preço dos serviços"
        description="Mostrar preço dos serviços?"
        action={<YesOrNo label="Mostrar preço dos serviços?" {...field('mostrar_preco')} />}
      />
      <TitledSection
        title="Agrupar por categoria"
        description="Agrupar os serviços por categoria?"
        action={<YesOrNo label="Agrupar os serviços por categoria?" {...field('agrupar_por_categoria')} />}
      />
      <TitledSection
        title="Visibilidade da agenda do colaborador"
        description="Define se colaboradores veem apenas os próprios agendamentos ou de todos."
      >
        <ViewSwitch
          label="Visibilidade da agenda do colaborador"
          choices={[
            { value: 'proprio', label: 'Somente próprio' },
            { value: 'todos', label: 'Todos colaboradores' },
          ]}
          {...field('colaborador_ver_agendamentos')}
        />
      </TitledSection>
    </div>
  );
}

/**
 * `value` and `onValueChange` carry the names that `field(...)` returns, so a boolean field of the
 * form can be spread straight in.
 */
interface YesOrNoProps {
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

/**
 * `ViewSwitch` chooses among strings, so the boolean is translated both ways: true selects 'sim',
 * and choosing 'nao' reports false. The form never sees the two strings.
 */
function YesOrNo({ label, value, onValueChange }: YesOrNoProps) {
  return (
    <ViewSwitch
      label={label}
      choices={[
        { value: 'nao', label: 'Não' },
        { value: 'sim', label: 'Sim' },
      ]}
      value={value ? 'sim' : 'nao'}
      onValueChange={(answer) => onValueChange(answer === 'sim')}
    />
  );
}
