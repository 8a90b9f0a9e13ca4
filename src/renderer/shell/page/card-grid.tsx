import type { ReactNode } from 'react';
import { repeat, SkeletonBlock, SkeletonCard } from '../ui/skeleton.tsx';

/** As many cards side by side as the room allows. */
export function CardGrid({ children }: { children: ReactNode }) {
  return (
    <div className="grid grid-cols-[repeat(auto-fill,minmax(min(17rem,100%),1fr))] gap-3 md:gap-4">{children}</div>
  );
}

export function CardGridSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse">
      <CardGrid>
        {repeat(6, (card) => (
          <SkeletonCard key={card} className="space-y-3">
            <SkeletonBlock className="mb-5 h-5 w-1/2" />
            <SkeletonBlock className="h-3" />
            <SkeletonBlock className="h-3 w-3/5" />
          </SkeletonCard>
        ))}
      </CardGrid>
    </div>
  );
}
