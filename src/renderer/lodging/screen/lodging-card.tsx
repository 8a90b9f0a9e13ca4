/*
 * Draws the card that the lists of stays and reservations share, with the room's label and badges
 * above the guest and the caller's details below.
 */
import type { ReactNode } from 'react';
import { classes } from '../../shell/ui/classes.ts';
import { roomLabel } from '../room-label.ts';

interface LodgingCardProps {
  room: { quarto_numero: string; quarto_nome?: string | null };
  badges: ReactNode;
  guest: string;
  onOpen?: () => void;
  children?: ReactNode;
}

/** A stay or reservation in a list of cards. */
export function LodgingCard({ room, badges, guest, onOpen, children }: LodgingCardProps) {
  // Without `onOpen` the card is a plain article that can't be focused or clicked. As a button it
  // needs children that may stand inside one, such as spans.
  const Frame = onOpen ? 'button' : 'article';
  return (
    <Frame
      {...(onOpen && { type: 'button', onClick: onOpen })}
      className={classes(
        'flex flex-col gap-1 rounded-card bg-surface p-4 text-left shadow-card',
        onOpen && 'hover:bg-sunken',
      )}
    >
      <span className="flex w-full flex-wrap items-center gap-1.5">
        <span className="mr-auto font-semibold wrap-anywhere">{roomLabel(room.quarto_numero, room.quarto_nome)}</span>
        {badges}
      </span>
      <span className="wrap-anywhere">{guest}</span>
      {children}
    </Frame>
  );
}
