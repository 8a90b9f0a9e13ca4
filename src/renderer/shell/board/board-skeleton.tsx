/*
 * Stands in for a loading board with four pulsing blocks that flex much as its columns do.
 */
import { repeat, SkeletonBlock } from '../ui/skeleton.tsx';

export function BoardSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="flex flex-1 animate-pulse gap-3 overflow-hidden">
      {repeat(4, (place) => (
        <SkeletonBlock key={place} className="min-w-62 shrink grow basis-72 max-md:shrink-0" />
      ))}
    </div>
  );
}
