import { repeat, SkeletonBlock } from '../../../shell/ui/skeleton.tsx';

/** In the shape of the menu that comes. */
export function StorefrontSkeleton() {
  return (
    <div role="status" aria-busy="true" aria-label="Carregando cardápio" className="animate-pulse">
      <div className="border-b border-line bg-surface">
        <div className="mx-auto flex max-w-6xl items-center gap-3 px-4 py-2.5">
          <SkeletonBlock className="size-11 rounded-control sm:size-12" />
          <div className="flex-1 space-y-2">
            <SkeletonBlock className="h-4 w-40" />
            <SkeletonBlock className="h-3 w-28" />
          </div>
        </div>
      </div>
      <div className="mx-auto flex max-w-6xl flex-col gap-5 px-4 pt-4">
        <SkeletonBlock className="h-12 rounded-card" />
        {repeat(4, (row) => (
          <div key={row} className="flex gap-3 rounded-card bg-surface p-3 shadow-card">
            <div className="flex-1 space-y-2">
              <SkeletonBlock className="h-4 w-3/5" />
              <SkeletonBlock className="h-3 w-4/5" />
              <SkeletonBlock className="h-4 w-20" />
            </div>
            <SkeletonBlock className="size-22 rounded-control" />
          </div>
        ))}
      </div>
    </div>
  );
}
