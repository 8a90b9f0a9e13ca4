/*
 * Draws one staff member as a card, with a coloured header, three facts and the row's actions. The
 * card keeps no state: selection and blocking come from the page, and pressing the switch goes
 * back through the same blocking object that says how the card looks. A selected card gets an
 * outline.
 */
import { type Action, CardActions } from '../../../shell/page/action.tsx';
import { SelectionBox } from '../../../shell/page/selection-box.tsx';
import type { RowSelection } from '../../../shell/page/use-selection.ts';
import { classes } from '../../../shell/ui/classes.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { StaffPhoto } from '../../staff-photo.tsx';
import { StaffStatus } from '../staff-status.tsx';
import { registeredOn, staffPhoneText } from '../staff-texts.ts';
import { BlockSwitch } from './block-switch.tsx';
import type { StaffBlocking } from './use-staff-actions.tsx';

/**
 * Blocking and actions both come from useStaffActions, so a card and a table row act on a member
 * through the same code.
 */
interface StaffCardProps {
  colaborador: Colaborador;
  selection: RowSelection<Colaborador>;
  blocking: StaffBlocking;
  actions: readonly Action[];
}

/**
 * The photo's alt text carries the name, and the article is labelled with it too, so that a screen
 * reader can tell the cards apart.
 */
export function StaffCard({ colaborador, selection, blocking, actions }: StaffCardProps) {
  const { nome, email, url_imagem_perfil } = colaborador;
  // Asked once and used for the header colour, the status and the switch, so the three can't
  // disagree. The record's own bloqueado may differ from it, because the answer comes from the
  // switch's position.
  const isBlocked = blocking.isBlocked(colaborador);
  return (
    <article
      aria-label={nome}
      className={classes(
        'flex flex-col overflow-hidden rounded-card bg-surface shadow-card',
        selection.has(colaborador) && 'outline-2 -outline-offset-2 outline-accent',
      )}
    >
      <header
        className={classes('flex items-center gap-3 py-2 pr-1 pl-4', isBlocked ? 'bg-danger-soft' : 'bg-accent-soft')}
      >
        <StaffPhoto url={url_imagem_perfil} alt={`Foto de ${nome}`} className="size-12 bg-surface" />
        <div className="min-w-0 flex-1">
          <h2 className="truncate text-base font-semibold" title={nome}>
            {nome}
          </h2>
          <StaffStatus isBlocked={isBlocked} onDanger />
        </div>
        <BlockSwitch
          label={isBlocked ? 'Desbloquear colaborador' : 'Bloquear colaborador'}
          checked={isBlocked}
          onCheckedChange={(next) => blocking.setBlocked(colaborador, next)}
        />
        <SelectionBox selection={selection} row={colaborador} />
      </header>
      <dl className="flex-1 space-y-2 px-4 py-3">
        <Fact label="Email">{email}</Fact>
        <Fact label="Telefone">{staffPhoneText(colaborador)}</Fact>
        <Fact label="Cadastrado em">{registeredOn(colaborador)}</Fact>
      </dl>
      <CardActions actions={actions} />
    </article>
  );
}

/**
 * Children must be a plain string, because it also serves as the tooltip for text that gets
 * truncated. An empty string shows "Não informado" instead.
 */
function Fact({ label, children }: { label: string; children: string }) {
  return (
    <div className="flex items-baseline justify-between gap-4">
      <dt className="shrink-0 text-xs text-ink-muted">{label}</dt>
      <dd className="truncate" title={children}>
        {children || <span className="text-ink-faint">Não informado</span>}
      </dd>
    </div>
  );
}
