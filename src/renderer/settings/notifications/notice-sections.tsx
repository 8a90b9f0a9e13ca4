import { Cake, CalendarClock, FileClock, HandCoins } from 'lucide-react';
import { CONTRACT_NOTICE_DAYS, type NotificacoesContratoConfig } from '../../contracts/notificacoes-contrato-record.ts';
import {
  APPOINTMENT_REMINDER_MINUTES,
  type NotificacoesAgendamentoConfig,
} from '../../scheduling/notificacoes-agendamento-record.ts';
import { SwitchRow } from '../../shell/ui/fields/switch-row.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { MessageTemplateEditor } from './message-template-editor.tsx';
import { daysAfterLabel, daysBeforeLabel, minutesBeforeLabel, withChoice } from './notice-choices.ts';
import {
  CHARGE_DAYS_AFTER,
  CHARGE_DAYS_BEFORE,
  type ConfiguracaoCobranca,
  type NotificacoesConfig,
} from './notificacoes-config-record.ts';
import { NotificationSection } from './notification-section.tsx';
import { PresetChips, PresetGroup } from './preset-chips.tsx';
import type { NoticeSettings } from './use-notice-settings.ts';

export function ChargeSection({ data, estado, change }: NoticeSettings<NotificacoesConfig['cobranca_fiado']>) {
  if (!data) return null;
  const { dias_antes, no_dia, dias_depois, mensagem_personalizada } = data.configuracao;
  const configure = (changes: (stored: ConfiguracaoCobranca) => Partial<ConfiguracaoCobranca>) =>
    change(({ configuracao }) => ({ configuracao: { ...configuracao, ...changes(configuracao) } }));

  return (
    <NotificationSection
      icone={HandCoins}
      titulo="Cobrança de fiado"
      descricao="Avisa o cliente sobre a venda a prazo, com o valor já com juros e multa."
      ativo={data.ativo}
      onAtivo={(ativo) => change(() => ({ ativo }))}
      estado={estado}
    >
      <PresetGroup title="Antes do vencimento">
        <PresetChips
          values={[null, ...CHARGE_DAYS_BEFORE]}
          chosen={[dias_antes || null]}
          label={(days) => (days ? daysBeforeLabel(days) : 'Não avisar')}
          onChoose={(days) => configure(() => ({ dias_antes: days }))}
        />
      </PresetGroup>
      <PresetGroup title="No dia">
        <PresetChips
          values={[true, false]}
          chosen={[no_dia]}
          label={(tells) => (tells ? 'Avisar no dia' : 'Não avisar')}
          onChoose={(tells) => configure(() => ({ no_dia: tells }))}
        />
      </PresetGroup>
      <PresetGroup title="Depois de vencer" allowsSeveral>
        <PresetChips
          values={CHARGE_DAYS_AFTER}
          chosen={dias_depois}
          label={daysAfterLabel}
          onChoose={(days, isChosen) =>
            configure((stored) => ({ dias_depois: withChoice(stored.dias_depois, days, isChosen) }))
          }
        />
      </PresetGroup>
      <p className="text-ink-muted">
        Começa a sair às 9h, uma por vez. Se o cliente pagar antes, a mensagem não é enviada.
      </p>
      <Notice tone="warning" role="note" className="font-normal">
        Cobrança é a mensagem que mais gera denúncia. Prefira poucos avisos (ex.: no dia e 3 dias depois) e um texto
        educado.
      </Notice>
      <MessageTemplateEditor
        valor={mensagem_personalizada}
        onSalvar={(text) => configure(() => ({ mensagem_personalizada: text || null }))}
        exemplo="Olá Maria, tudo bem? Passando pra lembrar que sua compra na sua loja vence hoje (10/11/2026). Valor: R$ 120,00."
        variaveis={['nome', 'loja', 'valor', 'data', 'dias']}
      />
    </NotificationSection>
  );
}

export function ContractSection({ data, estado, change }: NoticeSettings<NotificacoesContratoConfig>) {
  if (!data) return null;
  const chooseDay = (days: number, isChosen: boolean) =>
    change((stored) => {
      const avisar_antes_dias = withChoice(stored.avisar_antes_dias, days, isChosen);
      return avisar_antes_dias.length > 0 ? { avisar_antes_dias } : null;
    });

  return (
    <NotificationSection
      icone={FileClock}
      titulo="Vencimento de contrato"
      descricao="Lembra o cliente antes do contrato vencer e avisa uma vez quando já venceu."
      ativo={data.ativo}
      onAtivo={(ativo) => change(() => ({ ativo }))}
      estado={estado}
    >
      <PresetGroup title="Avisar antes" allowsSeveral>
        <PresetChips
          values={CONTRACT_NOTICE_DAYS}
          chosen={data.avisar_antes_dias}
          label={daysBeforeLabel}
          onChoose={chooseDay}
        />
      </PresetGroup>
      <p className="text-ink-muted">Vale para contratos novos e para os que forem editados daqui pra frente.</p>
      <MessageTemplateEditor
        valor={data.mensagem_personalizada}
        onSalvar={(text) => change(() => ({ mensagem_personalizada: text || null }))}
        exemplo="Olá Maria, passando pra lembrar que seu contrato #12 na sua loja vence em 15/11/2026. Por favor, providencie a devolução/renovação até lá."
        variaveis={['nome', 'numero', 'loja', 'data', 'dias']}
      />
    </NotificationSection>
  );
}

export function AppointmentSection({ data, estado, change }: NoticeSettings<NotificacoesAgendamentoConfig>) {
  if (!data) return null;
  const chooseMinutes = (minutes: number, isChosen: boolean) =>
    change((stored) => {
      const avisar_antes_presets = withChoice(stored.avisar_antes_presets, minutes, isChosen);
      return avisar_antes_presets.length > 0 ? { avisar_antes_presets } : null;
    });

  return (
    <NotificationSection
      icone={CalendarClock}
      titulo="Agendamentos"
      descricao="Confirmação quando o cliente agenda e lembrete antes do horário."
      ativo={data.enviar_apos || data.avisar_antes}
      estado={estado}
      semSwitch
    >
      <SwitchRow
        label="Confirmar quando o cliente agendar"
        hint="Manda na hora em que o agendamento é feito."
        value={data.enviar_apos}
        onValueChange={(enviar_apos) => change(() => ({ enviar_apos }))}
      />
      <SwitchRow
        label="Lembrar antes do horário"
        hint="Um aviso pouco antes do atendimento."
        value={data.avisar_antes}
        onValueChange={(avisar_antes) => change(() => ({ avisar_antes }))}
      />
      {data.avisar_antes && (
        <PresetChips
          values={APPOINTMENT_REMINDER_MINUTES}
          chosen={data.avisar_antes_presets}
          label={minutesBeforeLabel}
          onChoose={chooseMinutes}
        />
      )}
    </NotificationSection>
  );
}

export function BirthdaySection({ data, estado, change }: NoticeSettings<NotificacoesConfig['aniversario_cliente']>) {
  if (!data) return null;
  return (
    <NotificationSection
      icone={Cake}
      titulo="Aniversário do cliente"
      descricao="Parabéns no dia do aniversário, às 8h, pra quem tem data de nascimento no cadastro."
      ativo={data.ativo}
      onAtivo={(ativo) => change(() => ({ ativo }))}
      estado={estado}
    >
      <MessageTemplateEditor
        valor={data.configuracao.mensagem_personalizada}
        onSalvar={(text) => change(() => ({ configuracao: { mensagem_personalizada: text || null } }))}
        exemplo="🎂 Feliz aniversário, Maria! A equipe da sua loja deseja a você um dia incrível e cheio de alegrias."
        variaveis={['nome', 'loja']}
      />
    </NotificationSection>
  );
}
