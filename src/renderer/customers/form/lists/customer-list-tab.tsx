import { LoaderCircle, Pencil, Plus, Trash } from 'lucide-react';
import { type ComponentType, useRef, useState } from 'react';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { EntryFormModal } from './entry-form-modal.tsx';
import type { Entry, EntryCard } from './list-kind.ts';
import type { CustomerList } from './use-customer-list.ts';

interface CustomerListTabProps<Values extends object> {
  list: CustomerList<Values>;
  Fields: ComponentType<{ form: FormFields<Values> }>;
}

export function CustomerListTab<Values extends object>({ list, Fields }: CustomerListTabProps<Values>) {
  const { kind, stored, entries } = list;
  const [form, setForm] = useState<{ entry?: Entry<Values> } | null>(null);
  const newButton = useRef<HTMLButtonElement>(null);

  function remove(id: string) {
    newButton.current?.focus({ preventScroll: true });
    list.remove(id);
  }

  return (
    <div className="space-y-4">
      <div className="flex items-center justify-between gap-4">
        <h3 className="text-base font-semibold">{kind.texts.heading}</h3>
        <Button ref={newButton} variant="primary" icon={<Plus />} onClick={() => setForm({})}>
          Novo {kind.noun}
        </Button>
      </div>
      {stored.isLoading ? (
        <p role="status" className="flex items-center justify-center gap-2 py-8 text-ink-muted">
          <LoaderCircle className="size-5 animate-spin" />
          {kind.texts.loading}
        </p>
      ) : stored.isLoadingError ? (
        <ErrorState title="Não foi possível carregar." onRetry={() => stored.refetch()} />
      ) : (
        entries.length === 0 && (
          <EmptyState icon={<kind.Icon />} title={`Nenhum ${kind.noun} cadastrado ainda para este cliente.`} />
        )
      )}
      {entries.length > 0 && (
        <ul className="space-y-2">
          {entries.map((entry) => (
            <li key={entry.id} className="flex items-start gap-1 rounded-card bg-canvas py-3 pr-2 pl-4">
              <CardTexts {...kind.cardOf(entry)} leftOver={list.isLeftOver(entry.id)} />
              <IconButton label={`Editar ${kind.noun}`} onClick={() => setForm({ entry })}>
                <Pencil />
              </IconButton>
              <IconButton label={`Remover ${kind.noun}`} disabled={list.isRemoving} onClick={() => remove(entry.id)}>
                <Trash />
              </IconButton>
            </li>
          ))}
        </ul>
      )}
      {form && <EntryFormModal list={list} entry={form.entry} Fields={Fields} onClose={() => setForm(null)} />}
    </div>
  );
}

function CardTexts({ title, badge, lines, leftOver }: EntryCard & { leftOver: boolean }) {
  return (
    <div className="min-w-0 flex-1 wrap-anywhere">
      <p className="flex min-h-6 flex-wrap items-center gap-x-2 font-medium">
        {title}
        {badge && <Badge tone="accent">{badge}</Badge>}
        {leftOver && <Badge tone="warning">Não salvo</Badge>}
      </p>
      <p className="whitespace-pre-line text-ink-muted">{lines.filter(Boolean).join('\n')}</p>
    </div>
  );
}
