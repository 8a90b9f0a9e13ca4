import { Search } from 'lucide-react';
import { useState } from 'react';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { LoadingRows } from '../../../shell/ui/tables/loading-rows.tsx';
import { FormSection } from '../form-section.tsx';
import { TabFooter } from '../tab-footer.tsx';
import { permissionGroups } from './permission-groups.ts';
import { usePermissionSwitches } from './use-permission-switches.ts';

export function StaffPermissionsTab({ id }: { id: string }) {
  const { permissions, isOn, turn, ...switches } = usePermissionSwitches(id);
  const [search, setSearch] = useState('');
  const groups = permissionGroups(permissions ?? [], search);

  return (
    <SectionCard title="Permissoes">
      <TextField
        type="search"
        icon={<Search />}
        aria-label="Buscar permissão..."
        placeholder="Buscar permissão..."
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      {permissions && groups.length === 0 ? (
        <p role="status" className="py-6 text-center text-ink-muted">
          Nenhuma permissão encontrada.
        </p>
      ) : permissions ? (
        <div className="columns-1 gap-4 lg:columns-2 2xl:columns-3">
          {groups.map(({ name, permissions: group }) => (
            <FormSection
              key={name}
              title={name}
              className="mb-4 break-inside-avoid space-y-1"
              aside={
                <span className="flex gap-1">
                  {[
                    { label: 'Marcar todas', on: true },
                    { label: 'Limpar selecao', on: false },
                  ].map(({ label, on }) => (
                    <Button
                      key={label}
                      variant="quiet"
                      size="sm"
                      onClick={() =>
                        turn(
                          group.map((permission) => permission.id),
                          on,
                        )
                      }
                    >
                      {label}
                    </Button>
                  ))}
                </span>
              }
            >
              {group.map((permission) => (
                <Switch
                  key={permission.id}
                  checked={isOn(permission.id)}
                  onCheckedChange={(on) => turn([permission.id], on)}
                  className="w-full flex-row-reverse"
                >
                  <span className="min-w-0 flex-1">{permission.descricao}</span>
                </Switch>
              ))}
            </FormSection>
          ))}
        </div>
      ) : switches.hasFailed ? (
        <ErrorState title="Falha ao carregar permissões." onRetry={switches.readAgain} retrying={switches.isFetching} />
      ) : (
        <LoadingRows rows={6} />
      )}
      <TabFooter>
        <SaveButton disabled={!permissions} loading={switches.isSaving} onSave={switches.save} />
      </TabFooter>
    </SectionCard>
  );
}
