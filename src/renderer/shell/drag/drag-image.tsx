import { DragOverlay, useDndContext } from '@dnd-kit/core';
import { useCallback } from 'react';
import { createPortal } from 'react-dom';

/**
 * Inside a `DragArea`: a likeness of the dragged item follows the pointer above the whole page, while the item stays in its
 * place. What its `data-dragging` changes there doesn't show in the likeness.
 */
export function DragImage({ className }: { className?: string }) {
  const { activeNode } = useDndContext();
  return createPortal(
    <DragOverlay dropAnimation={null} zIndex={30} className="pointer-events-none">
      {activeNode && <Likeness of={activeNode} className={className} />}
    </DragOverlay>,
    document.body,
  );
}

function Likeness({ of: item, className }: { of: HTMLElement; className?: string }) {
  const fill = useCallback(
    (element: HTMLElement | null) => {
      const likeness = item.cloneNode(true) as HTMLElement;
      delete likeness.dataset.dragging;
      element?.replaceChildren(likeness);
    },
    [item],
  );
  return <div ref={fill} aria-hidden="true" inert className={className} />;
}
