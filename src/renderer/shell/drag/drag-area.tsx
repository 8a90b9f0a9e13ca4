import {
  type Announcements,
  type CollisionDetection,
  DndContext,
  type DragMoveEvent,
  type KeyboardCoordinateGetter,
  KeyboardSensor,
  MouseSensor,
  pointerWithin,
  rectIntersection,
  TouchSensor,
  useSensor,
  useSensors,
} from '@dnd-kit/core';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { neighbourPlace } from './neighbour-place.ts';

/** Where a dragged item is let go. */
export interface DropPosition {
  id: string;
  /** The `useDropPlace` under it. */
  place: string;
  /** Height within the place: of the pointer, or of the item's upper edge when keys move it. */
  y: number;
}

/** Where a dragged item is; outside every place at first, and whenever it could not be let go. */
export type DragPosition = DropPosition | { id: string; place: null };

interface DragAreaProps {
  /** For screen readers, such as "o agendamento de Ana". */
  nameItem: (id: string) => string;
  /** For screen readers, such as "Bruno, 10:00". */
  namePlace: (position: DropPosition) => string;
  onDrop: (position: DropPosition) => void;
  /** From the beginning of a drag on, each time that it moves; null once it is over. */
  onMove?: (position: DragPosition | null) => void;
  /** Pixels that ↑ and ↓ move an item. Without it they do nothing: ← and → lead from place to place. */
  verticalStep?: number;
  children: ReactNode;
}

/**
 * The dragging of a page, with `useDragItem` and `useDropPlace` inside it. A press becomes a drag after a few pixels, on a
 * touch screen after a moment, and its end is no click. By keyboard Space picks up and lets go, Escape puts back.
 */
export function DragArea({ nameItem, namePlace, onDrop, onMove, verticalStep = 0, children }: DragAreaProps) {
  const [isDragging, setDragging] = useState(false);
  const pointer = useLastPointer(isDragging);
  /** The announcements follow the movements, which tell more. */
  const reached = useRef<DragPosition | null>(null);
  const sensors = useSensors(
    useSensor(LeftButtonSensor, { activationConstraint: { distance: 10 } }),
    useSensor(TouchSensor, { activationConstraint: { delay: 250, tolerance: 8 } }),
    useSensor(KeyboardSensor, {
      keyboardCodes: { start: ['Space'], end: ['Space', 'Enter'], cancel: ['Escape'] },
      scrollBehavior: 'auto',
      coordinateGetter: moveByKey(verticalStep),
    }),
  );

  /** Read from the screen: a quick release comes before what the last movement changed has been drawn. */
  function positionOf({ active, activatorEvent }: DragMoveEvent): DragPosition {
    const id = String(active.id);
    const { translated } = active.rect.current;
    const byKeys = activatorEvent instanceof KeyboardEvent;
    const point = byKeys
      ? translated && { x: translated.left + translated.width / 2, y: translated.top + 1 }
      : pointer();
    const place = point && placeAt(point);
    if (!point || !place?.dataset.dropPlace) return { id, place: null };
    const { top } = place.getBoundingClientRect();
    return { id, place: place.dataset.dropPlace, y: point.y - top };
  }

  const announcements: Announcements = {
    onDragStart: ({ active }) => `Você pegou ${nameItem(String(active.id))}.`,
    onDragMove: () => placeName(),
    onDragOver: () => undefined,
    onDragEnd: () => (placeName() ? `Solto em ${placeName()}.` : 'Movimento cancelado.'),
    onDragCancel: () => 'Movimento cancelado.',
  };

  function placeName(): string | undefined {
    return reached.current?.place ? namePlace(reached.current as DropPosition) : undefined;
  }

  function follow(position: DragPosition) {
    reached.current = position;
    onMove?.(position);
  }

  function end() {
    setDragging(false);
    onMove?.(null);
  }

  return (
    <DndContext
      sensors={sensors}
      collisionDetection={underPointerOrItem}
      autoScroll={SCROLLING}
      accessibility={{ announcements, screenReaderInstructions: { draggable: INSTRUCTIONS } }}
      onDragStart={({ active }) => {
        setDragging(true);
        follow({ id: String(active.id), place: null });
      }}
      onDragMove={(event) => follow(positionOf(event))}
      onDragCancel={end}
      onDragEnd={(event) => {
        const position = positionOf(event);
        reached.current = position;
        if (position.place !== null) onDrop(position);
        end();
      }}
    >
      {children}
    </DndContext>
  );
}

/** The wheel, pressed and held, scrolls the page. */
class LeftButtonSensor extends MouseSensor {
  static override activators: typeof MouseSensor.activators = [
    { eventName: 'onMouseDown', handler: ({ nativeEvent }) => nativeEvent.button === 0 },
  ];
}

/** Only at the very edge, and slowly: elsewhere the place that is aimed at would leave the pointer. */
const SCROLLING = { threshold: { x: 0.05, y: 0.05 }, acceleration: 1 };

const INSTRUCTIONS =
  'Para mover, pressione espaço, use as setas e pressione espaço de novo para soltar. Esc cancela o movimento.';

/** Items may lie over a place; what else covers it, such as the heads of a table, hides it. */
function placeAt({ x, y }: { x: number; y: number }): HTMLElement | null | undefined {
  const uncovered = document.elementsFromPoint(x, y).find((element) => !element.closest('[data-drag-item]'));
  return uncovered?.closest<HTMLElement>('[data-drop-place]');
}

const underPointerOrItem: CollisionDetection = (drag) =>
  drag.pointerCoordinates ? pointerWithin(drag) : rectIntersection(drag);

function moveByKey(verticalStep: number): KeyboardCoordinateGetter {
  return (event, { currentCoordinates: { x, y }, context: { collisionRect, droppableRects } }) => {
    const { code } = event;
    // Where the sensor scrolls in place of moving, the browser would scroll once more.
    if (code.startsWith('Arrow')) event.preventDefault();
    if (code === 'ArrowUp' || code === 'ArrowDown') {
      return verticalStep > 0 ? { x, y: y + (code === 'ArrowDown' ? verticalStep : -verticalStep) } : undefined;
    }
    if (!collisionRect || (code !== 'ArrowLeft' && code !== 'ArrowRight')) return undefined;
    const place = neighbourPlace([...droppableRects.values()], collisionRect, code === 'ArrowRight' ? 1 : -1);
    return place && { x: place.left + (place.width - collisionRect.width) / 2, y };
  };
}

/** On the screen, followed while something is dragged. */
function useLastPointer(isDragging: boolean) {
  const last = useRef<{ x: number; y: number } | null>(null);
  useEffect(() => {
    const listening = new AbortController();
    const options = { signal: listening.signal, capture: true, passive: true };
    const follow = ({ clientX: x, clientY: y }: { clientX: number; clientY: number }) => {
      last.current = { x, y };
    };
    window.addEventListener('pointerdown', follow, options);
    if (isDragging) {
      window.addEventListener('mousemove', follow, options);
      window.addEventListener('touchmove', ({ touches: [touch] }) => touch && follow(touch), options);
    }
    return () => listening.abort();
  }, [isDragging]);
  return () => last.current;
}
