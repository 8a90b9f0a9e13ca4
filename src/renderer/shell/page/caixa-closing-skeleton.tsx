import { repeat, SkeletonBlock, SkeletonCard } from '../ui/skeleton.tsx';

/** The shape of the cash-register closing, which has no sidebar. */
export function CaixaClosingSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse space-y-4 p-4 md:p-6">
      <div className="flex items-center justify-between gap-4">
        <div className="flex-1 space-y-2">
          <SkeletonBlock className="h-7 w-56 max-w-full" />
          <SkeletonBlock className="h-4 w-72 max-w-full" />
        </div>
        <SkeletonBlock className="h-10 w-36" />
      </div>
      <SkeletonBlock className="mx-auto h-10 w-64 rounded-full" />
      <CaixaCardsSkeleton />
    </div>
  );
}

/** Its cards alone, while another day is read. */
export function CaixaCardsSkeleton() {
  return (
    <>
      <FigureTiles count={7} className="grid-cols-2 md:grid-cols-4 xl:grid-cols-7" />
      <FigureTiles count={5} className="grid-cols-2 md:grid-cols-3 xl:grid-cols-5" />
      <SkeletonCard className="space-y-5">
        <SkeletonBlock className="h-24" />
        <div className="mx-auto flex max-w-md flex-col items-center gap-3 rounded-card bg-canvas p-6">
          <SkeletonBlock className="size-12 rounded-full" />
          <SkeletonBlock className="h-4 w-48" />
          <SkeletonBlock className="h-10 w-40" />
          <SkeletonBlock className="h-3 w-56" />
        </div>
        <SkeletonBlock className="mx-auto h-12 w-56" />
      </SkeletonCard>
    </>
  );
}

function FigureTiles({ count, className }: { count: number; className: string }) {
  return (
    <SkeletonCard>
      <SkeletonBlock className="mb-4 h-5 w-48" />
      <div className={`grid gap-3 ${className}`}>
        {repeat(count, (tile) => (
          <div key={tile} className="space-y-2 rounded-card bg-canvas p-3">
            <SkeletonBlock className="h-3 w-2/3" />
            <SkeletonBlock className="h-5" />
          </div>
        ))}
      </div>
    </SkeletonCard>
  );
}
