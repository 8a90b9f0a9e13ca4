import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { SideSheet } from '../../../shell/ui/dialogs/side-sheet.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { Loading } from '../../../shell/ui/loading.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { configCatalogoQuery, salvarConfigCatalogo } from '../catalogo.ts';
import type { CatalogoConfig } from '../catalogo-record.ts';
import { LinkField } from './link-field.tsx';

interface CatalogSettingsSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

/** Lives as long as its page: what was typed is still there when it opens again. */
export function CatalogSettingsSheet({ open, onOpenChange }: CatalogSettingsSheetProps) {
  const query = useQuery(configCatalogoQuery());
  const form = useForm({
    initial: query.data ?? UNPUBLISHED,
    isReady: query.data !== undefined,
    followsRecord: true,
    check: checkSettings,
  });
  const saving = useSave();
  const [isLinkChanged, setLinkChanged] = useState(false);

  function changeSlug(slug_catalogo: string) {
    form.change({ slug_catalogo });
    setLinkChanged(true);
  }

  function save() {
    if (!form.validate((message) => toast.error('Link obrigatório', message))) return;
    void saving.run({
      write: () => salvarConfigCatalogo(form.body),
      success: 'Configurações salvas',
      failure: (error) => toast.error('Erro ao salvar', refusalMessage(error, 'Tente novamente.')),
      refresh: [configCatalogoQuery().queryKey],
      onSaved: () => {
        form.markSaved();
        setLinkChanged(false);
      },
    });
  }

  return (
    <SideSheet
      open={open}
      onOpenChange={onOpenChange}
      title="Configurações do Catálogo"
      className="w-md"
      isLocked={saving.isSaving}
      footer={
        <SaveButton
          className="max-sm:h-12 max-sm:flex-1"
          disabled={!form.isReady}
          loading={saving.isSaving}
          onSave={save}
        >
          Salvar configurações
        </SaveButton>
      }
    >
      {form.isReady ? (
        <div ref={form.ref} className="space-y-4">
          <Switch
            className="w-full rounded-card bg-canvas px-4 py-3"
            checked={form.values.catalogo_ativo}
            onCheckedChange={(catalogo_ativo) => form.change({ catalogo_ativo })}
          >
            <span>
              <span className="block font-medium">Catálogo público ativo</span>
              <span className="block text-xs text-ink-muted">Clientes podem acessar o link</span>
            </span>
          </Switch>
          <LinkField
            slug={form.values.slug_catalogo}
            onSlugChange={changeSlug}
            isChanged={isLinkChanged}
            readOnly={saving.isSaving}
          />
          <p className="text-ink-muted">
            Compartilhe o link pelo WhatsApp ou Instagram. Apenas produtos marcados como{' '}
            <strong className="font-semibold text-ink">visíveis</strong> aparecem no catálogo.
          </p>
        </div>
      ) : query.isError ? (
        <ErrorState
          title="Erro ao carregar"
          description="Não foi possível carregar as configurações."
          onRetry={() => query.refetch()}
        />
      ) : (
        <Loading>Carregando...</Loading>
      )}
    </SideSheet>
  );
}

const UNPUBLISHED: CatalogoConfig = { catalogo_ativo: false, slug_catalogo: '' };

function checkSettings(values: CatalogoConfig) {
  const slug_catalogo = values.slug_catalogo.trim();
  return {
    body: { ...values, slug_catalogo },
    errors: { slug_catalogo: slug_catalogo ? null : 'Informe um slug para o catálogo.' },
  };
}
