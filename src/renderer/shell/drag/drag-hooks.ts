import { useDraggable, useDroppable } from '@dnd-kit/core';

/** Spread `props` on what can be dragged, or could be if it weren't disabled. */
export function useDragItem(id: string, disabled = false) {
  const { attributes, listeners, setNodeRef, isDragging } = useDraggable({ id, disabled });
  return {
    isDragging,
    props: {
      ref: setNodeRef,
      'data-drag-item': id,
      'aria-describedby': disabled ? undefined : attributes['aria-describedby'],
      ...listeners,
    },
  };
}

/** Spread `props` on where items can be let go. */
export function useDropPlace(id: string) {
  const { setNodeRef, isOver } = useDroppable({ id });
  return { isOver, props: { ref: setNodeRef, 'data-drop-place': id } };
}
