import type { KeyboardEvent, MouseEvent, ReactNode } from 'react';
import { useDragItem } from '../drag/drag-hooks.ts';
import { classes } from '../ui/classes.ts';

interface BoardCardProps {
  id: string;
  /** For screen readers. */
  name: string;
  /** It can't be dragged. */
  isFixed?: boolean;
  /** A press on the card, but not on its buttons; Enter too. */
  onOpen: () => void;
  /** It takes a double click. */
  opensByDoubleClick?: boolean;
  className?: string;
  /** Buttons keep their clicks. Their dialogs belong outside the board: what is pressed in them would drag the card. */
  children: ReactNode;
}

/** A card of a `BoardColumn`. */
export function BoardCard({
  id,
  name,
  isFixed = false,
  onOpen,
  opensByDoubleClick = false,
  className,
  children,
}: BoardCardProps) {
  const { isDragging, props } = useDragItem(id, isFixed);

  function press(event: MouseEvent) {
    if (!(event.target as Element).closest('button, a')) onOpen();
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a button can't hold the card's buttons.
    <div
      {...props}
      data-card={id}
      data-drag-item={isFixed ? undefined : id}
      role="group"
      aria-label={name}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the card is moved by keyboard.
      tabIndex={0}
      onClick={opensByDoubleClick ? undefined : press}
      onDoubleClick={opensByDoubleClick ? press : undefined}
      onKeyDown={(event: KeyboardEvent) => {
        props.onKeyDown?.(event);
        // The Enter that lets a card go opens nothing.
        if (event.key === 'Enter' && event.target === event.currentTarget && !isDragging) onOpen();
      }}
      className={classes(
        // A long board is on the screen sooner when what lies outside of it isn't laid out.
        'rounded-control bg-surface p-3 shadow-card [contain-intrinsic-size:auto_10rem] [content-visibility:auto]',
        !isFixed && 'cursor-grab',
        'data-dragging:bg-canvas data-dragging:shadow-none data-dragging:*:invisible',
        className,
      )}
    >
      {children}
    </div>
  );
}
