import { LoaderCircle } from 'lucide-react';
import { formatCentavosText, toCentavos } from '../../../data/money.ts';
import type { Produto } from '../../../products/produto-record.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { CatalogPicture } from '../catalog-picture.tsx';

interface VisibilityCardProps {
  produto: Produto;
  isVisible: boolean;
  isSaving: boolean;
  onVisibleChange: (isVisible: boolean) => void;
}

export function VisibilityCard({ produto, isVisible, isSaving, onVisibleChange }: VisibilityCardProps) {
  const { nome, url_imagem, preco } = produto;
  return (
    <li className="relative overflow-hidden rounded-card bg-surface shadow-card">
      <CatalogPicture url={url_imagem} className={classes('aspect-4/3', !isVisible && 'opacity-40 grayscale')} />
      <div className={classes('px-3 pt-2', !isVisible && 'text-ink-faint')}>
        <h2 className="line-clamp-2 h-9 leading-4.5 font-medium wrap-anywhere" title={nome}>
          {nome}
        </h2>
        <p className="money font-semibold">R$ {formatCentavosText(toCentavos(preco))}</p>
      </div>
      {/* Under the spinner the switch only turns unseen, so that it keeps the keyboard's focus. */}
      <Switch
        aria-label={`Mostrar ${nome} no catálogo`}
        aria-busy={isSaving}
        checked={isVisible}
        onCheckedChange={onVisibleChange}
        className="w-full flex-row-reverse justify-between rounded-b-card px-3 -outline-offset-2 aria-busy:cursor-default aria-busy:*:first:invisible"
      >
        <span className={isVisible ? 'font-medium' : 'text-ink-muted'}>{isVisible ? 'Visível' : 'Oculto'}</span>
      </Switch>
      {isSaving && <LoaderCircle className="absolute right-5.5 bottom-2.5 size-5 animate-spin text-ink-muted" />}
    </li>
  );
}
