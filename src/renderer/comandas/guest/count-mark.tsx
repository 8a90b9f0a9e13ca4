/** How many are in the cart, on the corner of the positioned element around it. */
export function CountMark({ count }: { count: number }) {
  if (count === 0) return null;
  return (
    <span className="pointer-events-none absolute -top-1.5 -right-1.5 flex h-5 min-w-5 items-center justify-center rounded-full bg-accent px-1 text-2xs font-semibold text-white ring-2 ring-surface">
      {count}
    </span>
  );
}
