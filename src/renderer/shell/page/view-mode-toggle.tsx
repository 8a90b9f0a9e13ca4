/*
 * Draws one button for each entry of `modes` and marks the one that equals `viewMode` as pressed.
 * The choice is held by the parent: a click only reports the mode, and the mark moves when the new
 * `viewMode` comes back in.
 */
import { LayoutGrid, List } from 'lucide-react';
import { classes } from '../ui/classes.ts';
import { viewPartClasses, viewSwitchClasses } from '../ui/view-switch-classes.ts';

export type ViewMode = 'card' | 'list';

interface ViewModeToggleProps {
  viewMode: ViewMode;
  onViewModeChange: (mode: ViewMode) => void;
  className?: string;
}

/** Cards or a list; `useViewMode` keeps the choice. Phones have only cards. */
export function ViewModeToggle({ viewMode, onViewModeChange, className }: ViewModeToggleProps) {
  return (
    <div className={classes(viewSwitchClasses, 'max-md:hidden', className)}>
      {modes.map(({ mode, label, icon: Icon }) => (
        <button
          key={mode}
          type="button"
          aria-label={label}
          aria-pressed={mode === viewMode}
          title={label}
          onClick={() => onViewModeChange(mode)}
          className={viewPartClasses(mode === viewMode, true)}
        >
          <Icon />
        </button>
      ))}
    </div>
  );
}

/**
 * The buttons stand in this order. `as const` keeps each mode a literal, without which it wouldn't
 * fit `ViewMode`.
 */
const modes = [
  { mode: 'card', label: 'Visualizacao em cards', icon: LayoutGrid },
  { mode: 'list', label: 'Visualizacao em lista', icon: List },
] as const;
