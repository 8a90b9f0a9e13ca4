/*
 * Keeps a collaborator's services in two lists, assigned and available, where a switch moves a
 * service from one to the other. The search text goes to useStaffServices, which gives back both
 * lists, the saving state and the action that saves. While a save runs the switches are disabled,
 * and once it ends the focus goes to a neighbour in the list that the pressed switch left. Closing
 * the form for a new service has the lists read again.
 */
import { LoaderCircle, Plus, Search } from 'lucide-react';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { ServiceFormDialog } from '../../products/services/service-form-dialog.tsx';
import type { Servico } from '../../products/servico-record.ts';
import { PageButton } from '../../shell/page/page-button.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { refreshStaffServices, useStaffServices } from './use-staff-services.ts';

/** Switches on and off which services a member of staff performs. Each switch saves at once. */
export function StaffServices({ colaboradorId }: { colaboradorId: string }) {
  const [search, setSearch] = useState('');
  const [isCreating, setCreating] = useState(false);
  const services = useStaffServices(colaboradorId, search);
  const lists = useRef<HTMLDivElement>(null);

  /** The switch that was pressed loses the focus, and goes to the other list. The one in its place takes the focus. */
  const pressed = useRef<{ section: SectionProps['name']; place: number } | null>(null);
  const { isSaving } = services;
  // Runs when a save starts and again when it ends. The start is let through with the note in
  // pressed untouched; the end uses the note and clears it, so it moves the focus once.
  useEffect(() => {
    if (isSaving || !pressed.current) return;
    const { section, place } = pressed.current;
    pressed.current = null;
    // A focused input or enabled button means that the user has already gone elsewhere, and the
    // focus is not pulled away from there.
    if (document.activeElement?.matches('input, button:enabled')) return;
    const left = lists.current?.querySelectorAll<HTMLElement>(`[data-section="${section}"] [role="switch"]`) ?? [];
    // The place is capped at the last switch: turning off the third of three (place 2) leaves two,
    // so min(2, 1) focuses the second. An emptied list gives -1, which finds no element, and
    // nothing is focused.
    left[Math.min(place, left.length - 1)]?.focus();
  }, [isSaving]);

  function turn(servico: Servico, isOn: boolean) {
    // The list that the service is about to leave: one being turned on still stands among the
    // available.
    const section = isOn ? 'available' : 'assigned';
    // Noted before the save, because the service is gone from this list afterwards. indexOf
    // compares by identity, which holds since the row was drawn from this same array.
    pressed.current = { section, place: services[section]?.indexOf(servico) ?? 0 };
    void services.turn(servico, isOn);
  }

  // Refreshes on a cancelled form too, as the callback is not told whether a service was created.
  function closeForm() {
    setCreating(false);
    void refreshStaffServices();
  }

  // Both sections draw their rows through this function. The position comes from services.isOn and
  // not from the list the row is in, so a pressed switch can show its new position before the row
  // moves.
  const row = (servico: Servico) => (
    <ServiceRow
      key={servico.id}
      servico={servico}
      isOn={services.isOn(servico)}
      disabled={isSaving}
      onTurn={(isOn) => turn(servico, isOn)}
    />
  );

  return (
    <div className="space-y-5">
      <div className="flex gap-2">
        <TextField
          type="search"
          aria-label="Buscar serviços"
          placeholder="Buscar serviços..."
          icon={<Search />}
          value={search}
          onChange={(event) => setSearch(event.target.value)}
          action={services.isFetching && <LoaderCircle className="mr-2 size-4 animate-spin text-ink-muted" />}
        />
        <PageButton icon={<Plus />} onClick={() => setCreating(true)}>
          Novo Serviço
        </PageButton>
      </div>
      {services.retry ? (
        <ErrorState
          title="Não foi possível carregar os serviços"
          retrying={services.isFetching}
          onRetry={services.retry}
        />
      ) : (
        <div ref={lists} className="space-y-5">
          <Section
            name="assigned"
            title="Serviços Atribuídos"
            services={services.assigned}
            empty="Nenhum serviço atribuído ainda"
            row={row}
          />
          <Section
            name="available"
            title="Serviços Disponíveis"
            services={services.available}
            empty={search ? 'Nenhum serviço encontrado' : 'Nenhum serviço cadastrado'}
            row={row}
          />
        </div>
      )}
      <ServiceFormDialog isOpen={isCreating} onClose={closeForm} />
    </div>
  );
}

interface SectionProps {
  /**
   * Also written to data-section, by which the focus effect finds the switches of one list.
   */
  name: 'assigned' | 'available';
  title: string;
  /** Undefined until they have been read. */
  services: readonly Servico[] | undefined;
  empty: string;
  row: (servico: Servico) => ReactNode;
}

/**
 * Tells unread from empty: undefined services show the loading text, an empty array shows the
 * given one. The count is 0 in both cases.
 */
function Section({ name, title, services, empty, row }: SectionProps) {
  return (
    <section data-section={name} aria-label={title}>
      <h3 className="mb-2 text-base font-semibold">
        {title} ({services?.length ?? 0})
      </h3>
      {services && services.length > 0 ? (
        <ul
          className={classes(
            'divide-y divide-line rounded-card',
            name === 'assigned' ? 'bg-success-soft' : 'bg-canvas',
          )}
        >
          {services.map(row)}
        </ul>
      ) : (
        <p className="rounded-card bg-canvas px-4 py-5 text-center text-ink-muted">
          {services ? empty : 'Carregando...'}
        </p>
      )}
    </section>
  );
}

interface ServiceRowProps {
  servico: Servico;
  isOn: boolean;
  disabled: boolean;
  onTurn: (isOn: boolean) => void;
}

/**
 * Price and time get a badge only above zero; comparing with 0 also keeps a bare 0 from being
 * drawn. With no badge at all the paragraph is empty, and empty:hidden takes it away with its
 * margin.
 */
function ServiceRow({ servico, isOn, disabled, onTurn }: ServiceRowProps) {
  const { nome, descricao, preco, tempo_estimado_minutos, categoria } = servico;
  return (
    <li className="flex items-center gap-4 px-4 py-2">
      <div className="min-w-0 flex-1">
        <p className="font-medium wrap-anywhere">{nome}</p>
        {descricao && <p className="line-clamp-2 text-xs text-ink-muted">{descricao}</p>}
        <p className="mt-1 flex flex-wrap gap-1.5 empty:hidden">
          {preco > 0 && <Badge className="bg-surface">{formatCurrency(preco)}</Badge>}
          {tempo_estimado_minutos > 0 && <Badge className="bg-surface">{tempo_estimado_minutos} min</Badge>}
          {categoria && <Badge className="bg-surface">{categoria}</Badge>}
        </p>
      </div>
      <Switch checked={isOn} disabled={disabled} aria-label={nome} onCheckedChange={onTurn} />
    </li>
  );
}
