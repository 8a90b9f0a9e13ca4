import { Check, Copy, ExternalLink } from 'lucide-react';
import type { ChangeEvent } from 'react';
import { copyText } from '../../../data/copy-text.ts';
import { publicSiteBaseUrl } from '../../../data/server-address.ts';
import { useActionFeedback } from '../../../shell/action-feedback.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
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

  function type({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    const cursor = slugifyCatalog(input.value.slice(0, input.selectionEnd ?? undefined)).length;
    // React leaves the cursor alone where the field already shows what it is about to write.
    input.value = slugifyCatalog(input.value);
    input.setSelectionRange(cursor, cursor);
    onSlugChange(input.value);
  }

  return (
    <Field
      label="Link público"
      hint={isChanged && <span className="font-medium text-warning-ink">Salve para aplicar o novo link.</span>}
    >
      <p className="mb-1.5 font-mono text-xs text-ink-muted">{CATALOG_PATH}</p>
      <div className="flex gap-2">
        <TextField
          placeholder="minha-loja"
          autoCapitalize="none"
          spellCheck={false}
          readOnly={readOnly}
          value={slug}
          onChange={type}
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
          <IconButton
            label="Abrir catálogo"
            variant="secondary"
            onClick={() => window.open(link, '_blank', 'noopener,noreferrer')}
          >
            <ExternalLink />
          </IconButton>
        )}
      </div>
    </Field>
  );
}
