import { websiteAddress } from '../../../../settings.ts';

export function StorefrontFooter({ empresaNome, currentYear }: { empresaNome: string; currentYear: number }) {
  return (
    <footer className="px-4 pt-8 pb-28 text-center text-xs text-ink-muted">
      <p>{`© ${currentYear} ${empresaNome}`}</p>
      <a
        href={`https://${websiteAddress}`}
        target="_blank"
        rel="noreferrer"
        className="inline-flex h-10 items-center px-3 font-medium hover:text-(--delivery-primary)"
      >
        Tolvarin
      </a>
    </footer>
  );
}
