/*
 * Puts one gallery example in a card under its title; className goes to the card.
 */
import type { ReactNode } from 'react';
import { Card } from '../card.tsx';

export function Sample({ title, className, children }: { title: string; className: string; children: ReactNode }) {
  return (
    <Card className={className}>
      <h2 className="mb-4 text-base font-semibold">{title}</h2>
      {children}
    </Card>
  );
}
