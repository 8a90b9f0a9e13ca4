import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { keepDecimal } from '../../data/numbers.ts';
import { queryClient } from '../../data/query-client.ts';
import { type FormFields, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useUserMenus } from '../../shell/use-user-menus.ts';
import {
  comandasConfiguracoesKey,
  comandasConfiguracoesQuery,
  salvarConfiguracoesComandas,
} from '../comandas-configuracoes.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { checkSettings, type SettingsForm, settingsFormOf } from './settings-form.ts';
import { isFreshlyRead, SettingsSheet } from './settings-sheet.tsx';

export function ComandasSettingsPanel({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  return isOpen && <Sheet onClose={onClose} />;
}

function Sheet({ onClose }: { onClose: () => void }) {
  const read = useQuery({ ...comandasConfiguracoesQuery(), refetchOnMount: 'always' });
  const form = useForm({
    initial: settingsFormOf(read.data),
    isReady: isFreshlyRead(read),
    check: checkSettings,
  });
  const saving = useSave();

  function save() {
    if (!form.validate()) return;
    void saving.run({
      write: () => salvarConfiguracoesComandas(form.body),
      success: 'Configurações salvas',
      failure: () => toast.error('Erro ao salvar', 'Não foi possível salvar as configurações de comandas.'),
      refresh: () => queryClient.invalidateQueries({ queryKey: comandasConfiguracoesKey }),
      onSaved: onClose,
    });
  }

  return (
    <SettingsSheet
      title="Configurações de Comandas"
      closeLabel="Fechar configurações"
      className="w-full max-sm:rounded-none sm:w-130"
      reads={[read]}
      readFailure="Não foi possível carregar as configurações de comandas."
      isReady={form.isReady}
      isSaving={saving.isSaving}
      onSave={save}
      onOpenChange={onClose}
    >
      <div ref={form.ref}>
        <Settings form={form} />
      </div>
    </SettingsSheet>
  );
}

function Settings({ form }: { form: FormFields<SettingsForm> }) {
  const { mesa, artigo } = useMesaWording();
  // The list as it stands, for owners too: it tells whether the company has a kitchen at all.
  const hasKitchen = useUserMenus().data?.permissoes.includes('itens_preparo:criar');
  const guestOrders = form.values.pedidos_digital_habilitado
    ? `Ligado: o cliente faz pedido pelo QR Code d${artigo} ${mesa} (com PIN, se tiver).`
    : 'Desligado: o QR Code mostra só o cardápio pra ver, sem PIN e sem fazer pedido.';

  return (
    <div className="-my-3 divide-y divide-line">
      <Setting
        title="Ativar couvert"
        text="Aplica couvert por pessoa no fechamento."
        {...form.field('habilitar_couvert')}
      >
        <Field label="Valor por pessoa (R$)" className="w-44">
          <MoneyField {...form.field('couvert_valor_centavos')} />
        </Field>
      </Setting>
      <Setting
        title="Ativar taxa de serviço"
        text="Aplica percentual de serviço no fechamento."
        {...form.field('habilitar_taxa_servico')}
      >
        <Field label="Taxa de serviço (%)" className="w-44">
          <TextField inputMode="decimal" {...form.text('taxa_servico_percentual', keepDecimal)} />
        </Field>
      </Setting>
      {hasKitchen && (
        <Setting
          title="Enviar para cozinha"
          text="Itens com preparo aparecem na tela da cozinha."
          {...form.field('enviar_para_cozinha')}
        />
      )}
      <Setting
        title="Pedidos pelo QR Code"
        text={`${guestOrders} Aparecem os produtos com "visível no catálogo".`}
        {...form.field('pedidos_digital_habilitado')}
      >
        <div className="rounded-card bg-canvas px-4">
          <Setting
            title="Mostrar status do pedido pro cliente"
            text='Exibe "aguardando/preparando/pronto/entregue" na comanda digital. Deixe desligado se a cozinha demora pra atualizar o status — senão o cliente vê informação desatualizada.'
            {...form.field('mostrar_status_pedido_cliente')}
          />
        </div>
      </Setting>
      <Setting
        title="Ativar brinde na adição de produto"
        text="Exibe a opção de marcar um item como brinde (zera o valor) ao adicionar produto na comanda."
        {...form.field('habilitar_brinde')}
      />
      <Setting
        title="Travar mesa ao imprimir a conta"
        text="Depois que a conta é impressa, ninguém lança mais item na mesa até liberar com a senha do proprietário."
        {...form.field('travar_mesa_ao_imprimir')}
      />
    </div>
  );
}

interface SettingProps {
  title: string;
  text: string;
  value: boolean;
  onValueChange: (isOn: boolean) => void;
  /** Shown while the setting is on. */
  children?: ReactNode;
}

function Setting({ title, text, value, onValueChange, children }: SettingProps) {
  return (
    <div className="space-y-3 py-3">
      <Switch checked={value} onCheckedChange={onValueChange} className="w-full flex-row-reverse justify-between">
        <span>
          <span className="block font-medium">{title}</span>
          <span className="block text-xs text-ink-muted">{text}</span>
        </span>
      </Switch>
      {value && children}
    </div>
  );
}
