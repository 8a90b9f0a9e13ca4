import { Check, Copy } from 'lucide-react';
import { copyText } from '../../../data/copy-text.ts';
import { publicSiteBaseUrl } from '../../../data/server-address.ts';
import { useActionFeedback } from '../../../shell/action-feedback.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { SlugField } from '../../../shell/ui/fields/slug-field.tsx';
import { normalizeDeliverySlug, publicDeliveryLink, STOREFRONT_PATH, typedDeliverySlug } from './delivery-slug.ts';

interface DeliveryLinkFieldProps {
  value: string;
  onValueChange: (slug: string) => void;
}

export function DeliveryLinkField({ value, onValueChange }: DeliveryLinkFieldProps) {
  const { isSuccess: isCopied, runWithFeedback } = useActionFeedback({ successDurationMs: 2000 });

  return (
    <section aria-label="Link público">
      <h3 className="mb-2 font-semibold">Link público</h3>
      <Field
        label="Slug personalizado"
        hint="Você pode personalizar o final do link. Use apenas letras, números e hífens. Se já existir, o sistema vai pedir outro."
      >
        <p className="mb-1.5 truncate font-mono text-xs text-ink-muted">{siteName() + STOREFRONT_PATH}</p>
        <div className="flex gap-2">
          <SlugField
            placeholder="meu-delivery"
            value={value}
            onValueChange={onValueChange}
            slugify={typedDeliverySlug}
            onBlur={() => onValueChange(normalizeDeliverySlug(value))}
          />
          <Button
            icon={isCopied ? <Check className="text-success" /> : <Copy />}
            disabled={!normalizeDeliverySlug(value)}
            onClick={() => runWithFeedback(() => copyText(publicDeliveryLink(value)))}
          >
            Copiar
          </Button>
        </div>
      </Field>
    </section>
  );
}

/** Without its scheme. */
const siteName = () => publicSiteBaseUrl().replace(/^\w+:\/\//, '');
