import { Check, Copy, ExternalLink } from 'lucide-react';
import { copyText } from '../../../data/copy-text.ts';
import { openOutside } from '../../../data/open-outside.ts';
import { publicSiteBaseUrl } from '../../../data/server-address.ts';
import { useActionFeedback } from '../../../shell/action-feedback.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { SlugField } from '../../../shell/ui/fields/slug-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { slugifyCatalog } from '../catalogo-record.ts';

interface LinkFieldProps {
  slug: string;
  onSlugChange: (slug: string) => void;
  /** Since it was last saved. */
  isChanged: boolean;
  readOnly: boolean;
}

const CATALOG_PATH = '/sistema/catalogo/';

export function LinkField({ slug, onSlugChange, isChanged, readOnly }: LinkFieldProps) {
  const { isSuccess: isCopied, runWithFeedback } = useActionFeedback({ successDurationMs: 2000 });
  const link = publicSiteBaseUrl() + CATALOG_PATH + encodeURIComponent(slug);

  return (
    <Field
      label="Link público"
      hint={isChanged && <span className="font-medium text-warning-ink">Salve para aplicar o novo link.</span>}
    >
      <p className="mb-1.5 font-mono text-xs text-ink-muted">{CATALOG_PATH}</p>
      <div className="flex gap-2">
        <SlugField
          placeholder="minha-loja"
          readOnly={readOnly}
          value={slug}
          onValueChange={onSlugChange}
          slugify={slugifyCatalog}
        />
        <IconButton
          label="Copiar link"
          variant="secondary"
          disabled={!slug}
          onClick={() => runWithFeedback(() => copyText(link))}
        >
          {isCopied ? <Check className="text-success" /> : <Copy />}
        </IconButton>
        {slug && (
          <IconButton label="Abrir catálogo" variant="secondary" onClick={() => openOutside(link)}>
            <ExternalLink />
          </IconButton>
        )}
      </div>
    </Field>
  );
}
