/*
 * Frames the two steps of the bag in one sheet and picks title, back button, progress, footer and
 * content from etapa. It holds no state: the props go on whole to the parts of the step being
 * shown, and their callbacks report back to the owner.
 */
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { BagFooter, BagStep, EmptyBagAction } from './bag-step.tsx';
import type { DeliveryCartSheetProps } from './cart-sheet-props.ts';
import { FinishingFooter, FinishingStep } from './finishing-step.tsx';

/** The bag, then how the order is received and paid. */
export function DeliveryCartSheet(props: DeliveryCartSheetProps) {
  // Whatever is not "carrinho" is drawn as the finishing step.
  const isBag = props.etapa === 'carrinho';
  const hasLines = props.carrinho.length > 0;
  // The key makes React replace the div when etapa changes, so the ref runs again and the new step
  // starts at the top. On removal the ref gets null, which showFromTop skips.
  return (
    <StorefrontSheet
      open={props.open}
      titulo={isBag ? 'Sua sacola' : 'Finalizar pedido'}
      subtitulo={props.empresaNome}
      iconeVoltar={isBag ? 'fechar' : 'voltar'}
      onVoltar={isBag ? props.onFechar : props.onVoltarEtapa}
      progresso={isBag ? 0.5 : 1}
      acaoTopo={isBag && hasLines && <EmptyBagAction onLimparSacola={props.onLimparSacola} />}
      rodape={isBag ? hasLines && <BagFooter {...props} /> : <FinishingFooter {...props} />}
    >
      <div key={props.etapa} ref={showFromTop}>
        {isBag ? <BagStep {...props} /> : <FinishingStep {...props} />}
      </div>
    </StorefrontSheet>
  );
}

/** Both steps scroll in the same sheet. */
function showFromTop(step: HTMLElement | null): void {
  step?.parentElement?.scrollTo({ top: 0 });
}
