import { repeat, SkeletonBlock } from '../ui/skeleton.tsx';

export function BoardSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="flex flex-1 animate-pulse gap-3 overflow-hidden">
      {repeat(4, (place) => (
        <SkeletonBlock key={place} className="w-72 shrink-0 grow" />
      ))}
    </div>
  );
}
