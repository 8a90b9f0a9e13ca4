import { Link, Plus } from 'lucide-react';
import { useState } from 'react';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import type { GrupoComponentes } from '../grupo-componentes-record.ts';
import { ComponentGroupFormDialog } from './component-group-form-dialog.tsx';
import { LinkCard } from './link-card.tsx';
import { NeedsServerNotice } from './needs-server-notice.tsx';
import { withLink, withoutLink, withRules } from './product-links.ts';
import type { ProductLinks } from './use-product-links.ts';

export function ProductComponentsStep({ links }: { links: ProductLinks }) {
  const [editing, setEditing] = useState<{ grupo?: GrupoComponentes } | null>(null);
  return (
    <div className="space-y-4">
      <div className="flex flex-wrap items-start justify-between gap-3">
        <div>
          <h3 className="text-base font-semibold">Componentes do Produto</h3>
          <p className="text-ink-muted">
            Vincule grupos como tamanhos, complementos e extras, definindo minimo e maximo por produto.
          </p>
        </div>
        <Button icon={<Plus />} disabled={links.isOffline} onClick={() => setEditing({})}>
          Novo grupo
        </Button>
      </div>
      {links.isOffline ? (
        <NeedsServerNotice />
      ) : (
        <LinkList links={links} onEditGroup={(grupo) => setEditing({ grupo })} />
      )}
      <ComponentGroupFormDialog isOpen={editing !== null} {...editing} onClose={() => setEditing(null)} />
    </div>
  );
}

function LinkList({ links, onEditGroup }: { links: ProductLinks; onEditGroup: (grupo: GrupoComponentes) => void }) {
  const { groupsQuery, linksQuery, vinculados, change } = links;
  const [justLinked, setJustLinked] = useState<string>();
  const grupos = groupsQuery.data;
  const unlinked = vinculados && grupos?.filter(({ id }) => !vinculados.some(({ grupo_id }) => grupo_id === id));

  function link(grupo: GrupoComponentes) {
    if (vinculados) change(withLink(vinculados, grupo));
    setJustLinked(grupo.id);
  }

  return (
    <>
      <FailedReadNotice query={groupsQuery}>Não foi possível carregar os grupos de componentes.</FailedReadNotice>
      <GroupChooser unlinked={unlinked} onLink={link} />
      {!vinculados && (
        <FailedReadNotice query={linksQuery}>Não foi possível carregar os componentes do produto.</FailedReadNotice>
      )}
      {!vinculados && !linksQuery.isError && <LoadingRows rows={2} />}
      {vinculados?.length === 0 && (
        <p className="py-6 text-center text-ink-muted">
          Nenhum grupo vinculado ainda. Use um grupo existente ou crie um novo para esse produto.
        </p>
      )}
      <ul className="space-y-2 empty:hidden">
        {vinculados?.map((shown) => {
          const grupo = grupos?.find(({ id }) => id === shown.grupo_id);
          return (
            <LinkCard
              key={shown.grupo_id}
              link={shown}
              isNew={shown.grupo_id === justLinked}
              onChange={(rules) =>
                change(vinculados.map((other) => (other === shown ? withRules(shown, rules) : other)))
              }
              onEditGroup={grupo && (() => onEditGroup(grupo))}
              onRemove={() => change(withoutLink(vinculados, shown.grupo_id))}
            />
          );
        })}
      </ul>
    </>
  );
}

interface GroupChooserProps {
  /** Undefined until groups and links have been read. */
  unlinked: GrupoComponentes[] | undefined;
  onLink: (grupo: GrupoComponentes) => void;
}

function GroupChooser({ unlinked, onLink }: GroupChooserProps) {
  const [chosenId, setChosenId] = useState('');
  const chosen = unlinked?.find(({ id }) => id === chosenId);

  function link() {
    if (chosen) onLink(chosen);
    setChosenId('');
  }

  return (
    <Field label="Vincular grupo existente" className="rounded-card bg-canvas p-4">
      <div className="flex gap-2 max-sm:flex-col">
        <Select
          options={(unlinked ?? []).map(({ id, nome }) => ({ value: id, label: nome }))}
          value={chosenId}
          onValueChange={setChosenId}
          placeholder={
            unlinked?.length === 0 ? 'Todos os grupos ja foram vinculados' : 'Selecione um grupo para esse produto'
          }
          disabled={!unlinked?.length}
        />
        <Button variant="primary" icon={<Link />} disabled={!chosen} onClick={link}>
          Vincular grupo
        </Button>
      </div>
    </Field>
  );
}
