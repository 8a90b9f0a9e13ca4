/*
 * Draws the pair of edit and delete icon buttons for one record and leaves both actions to the
 * caller.
 */
import { Pencil, Trash } from 'lucide-react';
import type { ButtonSize } from '../../shell/ui/button-classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';

interface RecordButtonsProps {
  editLabel: string;
  deleteLabel: string;
  onEdit: () => void;
  onDelete: () => void;
  size?: ButtonSize;
  /** Another one is on its way out. */
  isDeleting?: boolean;
}

/**
 * `isDeleting` disables the delete button alone, so a second deletion cannot be started from here
 * while editing stays possible.
 */
export function RecordButtons({ editLabel, deleteLabel, onEdit, onDelete, size, isDeleting }: RecordButtonsProps) {
  return (
    <span className="inline-flex shrink-0">
      <IconButton size={size} label={editLabel} onClick={onEdit}>
        <Pencil />
      </IconButton>
      <IconButton
        size={size}
        label={deleteLabel}
        disabled={isDeleting}
        className="hover:text-danger-ink"
        onClick={onDelete}
      >
        <Trash />
      </IconButton>
    </span>
  );
}
