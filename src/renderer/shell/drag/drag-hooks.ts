import { useDraggable, useDroppable } from '@dnd-kit/core';
import { type KeyboardEventHandler, useCallback } from 'react';

/** Spread `props` on what can be dragged, or could be if it weren't disabled. What it holds keeps its own keys. */
export function useDragItem(id: string, disabled = false) {
  const { isDragging, itemRef, handleProps } = useDragHandle(id, disabled);
  const handleRef = handleProps.ref;
  const ref = useCallback(
    (element: HTMLElement | null) => {
      itemRef(element);
      handleRef(element);
    },
    [itemRef, handleRef],
  );
  return { isDragging, props: { ...handleProps, ref, 'data-dragging': isDragging || undefined } };
}

/** For what is dragged only by a part of it, which gets the `handleProps`. */
export function useDragHandle(id: string, disabled = false) {
  const { attributes, listeners, setNodeRef, setActivatorNodeRef, isDragging } = useDraggable({ id, disabled });
  return {
    isDragging,
    itemRef: setNodeRef,
    handleProps: {
      ref: setActivatorNodeRef,
      'data-drag-item': id,
      'aria-describedby': disabled ? undefined : attributes['aria-describedby'],
      ...(listeners as { onKeyDown?: KeyboardEventHandler } | undefined),
    },
  };
}

/** Spread `props` on where items can be let go. */
export function useDropPlace(id: string) {
  const { setNodeRef, isOver } = useDroppable({ id });
  return { isOver, props: { ref: setNodeRef, 'data-drop-place': id } };
}
