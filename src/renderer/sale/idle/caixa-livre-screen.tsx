import { Package, PartyPopper } from 'lucide-react';
import { useEffect, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import type { Produto } from '../../products/produto-record.ts';
import { appLogoUrl } from '../../shell/app-logo.ts';
import { CachedImage } from '../../shell/cached-image.tsx';

interface CaixaLivreScreenProps {
  logoEmpresa: string;
  produtosPromocao?: readonly Produto[];
  exibirPromocoes: boolean;
}

/** The slide show of a free register, read by customers from across the shop. */
export function CaixaLivreScreen({ logoEmpresa, produtosPromocao = [], exibirPromocoes }: CaixaLivreScreenProps) {
  const slides = slidesOf(exibirPromocoes ? produtosPromocao : []);
  const index = useSlideIndex(slides.length);
  const slide = slides[index];
  return (
    <div
      key={index}
      className="@container flex min-h-0 flex-1 flex-col items-center justify-center p-6 transition-opacity duration-700 starting:opacity-0"
    >
      {slide?.kind === 'caixa-livre' && (
        <>
          <p className="text-center text-[12cqw] leading-none font-semibold tracking-tight">CAIXA LIVRE</p>
          <span className="mt-[3cqw] h-2 w-[12cqw] rounded-full bg-accent" />
        </>
      )}
      {slide?.kind === 'logo' && (
        <CachedImage
          url={logoEmpresa}
          alt="Logo da empresa"
          loading="eager"
          className={logoClasses}
          fallback={<img src={appLogoUrl} alt="Logo da empresa" className={logoClasses} />}
        />
      )}
      {slide?.kind === 'produto' && <PromotionCard produto={slide.produto} />}
    </div>
  );
}

const logoClasses = 'h-72 max-h-full max-w-[85%] object-contain';

type Slide = { kind: 'caixa-livre' | 'logo' } | { kind: 'produto'; produto: Produto };

function slidesOf(promoted: readonly Produto[]): Slide[] {
  const standing: Slide[] = [{ kind: 'caixa-livre' }, { kind: 'logo' }];
  if (promoted.length === 0) return standing;
  return promoted.flatMap((produto): Slide[] => [...standing, { kind: 'produto', produto }]);
}

const SLIDE_MS = 6000;

function useSlideIndex(count: number): number {
  const [index, setIndex] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setIndex((shown) => (shown + 1) % count), SLIDE_MS);
    return () => clearInterval(timer);
  }, [count]);
  return index % count;
}

function PromotionCard({ produto }: { produto: Produto }) {
  const { nome, desconto_percentual, promocao_descricao } = produto;
  return (
    <article className="flex w-full max-w-4xl flex-col items-center gap-6 rounded-dialog bg-canvas p-6 @2xl:flex-row @2xl:gap-10 @2xl:p-10">
      <div className="relative flex size-40 shrink-0 items-center justify-center rounded-card bg-surface shadow-card @4xl:size-72">
        <CachedImage
          url={produto.url_imagem}
          alt={nome}
          className="size-full rounded-card object-contain"
          fallback={<Package className="size-1/3 text-edge" />}
        />
        {desconto_percentual ? (
          <span className="money absolute -top-3 -right-3 rounded-full bg-success px-4 py-1.5 text-2xl font-semibold text-white">
            -{Math.round(desconto_percentual)}%
          </span>
        ) : null}
      </div>
      <div className="max-w-full min-w-0 @max-2xl:text-center">
        <p className="inline-flex items-center gap-2 text-lg font-semibold text-success-ink">
          <PartyPopper className="size-5" /> PROMOÇÃO
        </p>
        <p className="mt-2 line-clamp-2 text-2xl leading-tight font-semibold text-balance @2xl:text-4xl">{nome}</p>
        <p className="money mt-5 text-xl text-ink-muted">
          De <s>{formatCurrency(produto.preco)}</s>
        </p>
        <p className="money text-5xl font-semibold tracking-tight @2xl:text-7xl">
          {formatCurrency(produto.preco_final)}
        </p>
        {promocao_descricao && <p className="mt-3 truncate text-lg text-ink-muted">{promocao_descricao}</p>}
      </div>
    </article>
  );
}
