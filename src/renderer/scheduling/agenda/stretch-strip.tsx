import { type PointerEvent, type SyntheticEvent, useEffect, useRef } from 'react';
import { classes } from '../../shell/ui/classes.ts';
import { solidTone, type Tone } from '../../shell/ui/tone.ts';
import type { AgendaAppointment } from './agenda-appointment-rules.ts';

export type StretchHandler = (appointment: AgendaAppointment, duration: number, isLetGo: boolean) => void;

interface StretchStripProps {
  appointment: AgendaAppointment;
  tone: Tone;
  durationAfter: (from: AgendaAppointment, pixels: number) => number;
  onStretch: StretchHandler;
}

interface Stretch {
  from: AgendaAppointment;
  y: number;
  /** Null until the edge has moved. */
  duration: number | null;
  /** The card shows that it is held. */
  isShown: boolean;
  /** Until a finger has rested on the edge for a moment. */
  waiting?: ReturnType<typeof setTimeout> | undefined;
}

const HOLD_MS = 350;
const STEADY_PX = 8;

/** The lower edge of a card. A finger takes hold of it by a long press: a swipe scrolls, a tap opens the card. */
export function StretchStrip({ appointment, tone, durationAfter, onStretch }: StretchStripProps) {
  const strip = useRef<HTMLSpanElement>(null);
  const running = useRef<Stretch | null>(null);
  const wasTapped = useRef(false);

  useEffect(() => {
    // React's own listeners are passive: they can't keep the page from scrolling.
    const keepStill = (event: TouchEvent) => {
      if (running.current && !running.current.waiting) event.preventDefault();
    };
    const element = strip.current;
    element?.addEventListener('touchmove', keepStill, { passive: false });
    return () => {
      element?.removeEventListener('touchmove', keepStill);
      clearTimeout(running.current?.waiting);
    };
  }, []);

  function begin(event: PointerEvent<HTMLElement>) {
    if (event.button !== 0) return;
    const stretch: Stretch = { from: appointment, y: event.clientY, duration: null, isShown: false };
    running.current = stretch;
    wasTapped.current = false;
    if (event.pointerType === 'mouse') {
      event.preventDefault();
      event.currentTarget.setPointerCapture(event.pointerId);
      return;
    }
    stretch.waiting = setTimeout(() => {
      stretch.waiting = undefined;
      stretch.isShown = true;
      onStretch(stretch.from, stretch.from.durationMinutes, false);
    }, HOLD_MS);
  }

  function move({ clientY }: PointerEvent) {
    const stretch = running.current;
    if (!stretch) return;
    const pixels = clientY - stretch.y;
    if (stretch.waiting) {
      if (Math.abs(pixels) > STEADY_PX) cancel();
    } else if (stretch.duration !== null || Math.abs(pixels) > 2) {
      stretch.isShown = true;
      stretch.duration = durationAfter(stretch.from, pixels);
      onStretch(stretch.from, stretch.duration, false);
    }
  }

  function end() {
    const stretch = running.current;
    wasTapped.current = stretch?.waiting !== undefined;
    if (!stretch || stretch.duration === null) return cancel();
    running.current = null;
    onStretch(stretch.from, stretch.duration, true);
  }

  /** The card is as long as it was. */
  function cancel() {
    const stretch = running.current;
    running.current = null;
    clearTimeout(stretch?.waiting);
    if (stretch?.isShown) onStretch(stretch.from, stretch.from.durationMinutes, true);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: by keyboard the end is changed in the appointment's details.
    // biome-ignore lint/a11y/useKeyWithClickEvents: the click is only kept from the card.
    <span
      ref={strip}
      data-no-swipe
      onPointerDown={begin}
      onPointerMove={move}
      onPointerUp={end}
      onPointerCancel={cancel}
      onMouseDown={keepFromCard}
      onTouchStart={keepFromCard}
      onClick={(event) => !wasTapped.current && keepFromCard(event)}
      onContextMenu={(event) => running.current && event.preventDefault()}
      className="absolute inset-x-0 bottom-0 flex h-2 cursor-ns-resize items-end justify-center md:opacity-0 md:group-hover:opacity-100 pointer-coarse:h-4 pointer-coarse:opacity-100"
    >
      <span className={classes('h-1 w-8 rounded-full', solidTone[tone])} />
    </span>
  );
}

function keepFromCard(event: SyntheticEvent) {
  event.stopPropagation();
}
