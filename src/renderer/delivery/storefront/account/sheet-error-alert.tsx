/**
 * Shows an error text as an alert, or nothing when it is empty.
 */
export function SheetErrorAlert({ texto }: { texto: string }) {
  if (!texto) return null;
  return (
    <p role="alert" className="rounded-card bg-danger-soft px-4 py-3 font-medium text-danger-ink">
      {texto}
    </p>
  );
}
