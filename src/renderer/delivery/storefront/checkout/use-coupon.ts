import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { useLatestTask } from '../../../shell/use-latest-task.ts';
import { validateCoupon } from '../api/public-delivery.ts';
import { bagSubtotal } from '../page/order-totals.ts';
import type { OpenStorefront } from './use-checkout.ts';

export type Coupon = ReturnType<typeof useCoupon>;

/** The coupon's discount follows the bag. One that holds no longer leaves the order. */
export function useCoupon({ slug, state, read, change, changeCliente, closeSheet }: OpenStorefront) {
  /** Null before the customer types: the prompt begins with the order's own coupon. */
  const [typed, setTyped] = useState<string | null>(null);
  const [isChecking, setChecking] = useState(false);
  const beginCheck = useLatestTask();
  /** Code and subtotal of the latest check. */
  const checked = useRef('');
  const latestCheck = useRef<Promise<unknown>>(undefined);

  /** Answers why the coupon was refused, and nothing for one that was applied or overtaken by a later check. */
  async function applyCoupon(code: string): Promise<string | undefined> {
    const isLatest = beginCheck();
    const codigo = code.trim().toUpperCase();
    const subtotal = bagSubtotal(read().sacola);
    checked.current = couponAndSubtotal(codigo, subtotal);
    setChecking(codigo !== '');
    try {
      if (!codigo) throw new Error('No code');
      const { cupom } = await validateCoupon(slug, { codigo, subtotal_centavos: subtotal });
      if (!isLatest()) return;
      change({ cupomAplicado: cupom ?? null });
      changeCliente({ cupom: codigo });
    } catch (error) {
      if (!isLatest()) return;
      drop();
      return refusalMessage(error, NOT_APPLIED);
    } finally {
      if (isLatest()) setChecking(false);
    }
  }

  function drop() {
    change({ cupomAplicado: null });
    changeCliente({ cupom: '' });
  }

  const subtotal = bagSubtotal(state.sacola);
  const { cupom } = state.dadosCliente;
  const followBag = useEffectEvent(() => {
    if (!cupom && state.cupomAplicado) drop();
    if (subtotal === 0) setTyped(null);
    if (cupom && subtotal > 0 && checked.current !== couponAndSubtotal(cupom, subtotal)) {
      latestCheck.current = applyCoupon(cupom);
    }
  });
  useEffect(() => followBag(), [cupom, subtotal]);

  function leave() {
    setTyped(null);
    closeSheet('coupon');
  }

  return {
    typed: typed ?? cupom,
    isChecking,
    type: setTyped,
    /** Once the discount belongs to the bag as it is. */
    whenChecked: () => latestCheck.current,
    async applyTyped() {
      const check = applyCoupon(typed ?? cupom);
      latestCheck.current = check;
      const refusal = await check;
      if (!refusal) return leave();
      closeSheet('coupon');
      change({ erroPedido: { title: 'Cupom inválido', description: refusal } });
    },
    giveUp() {
      beginCheck();
      setChecking(false);
      drop();
      leave();
    },
    leave,
  };
}

const NOT_APPLIED = 'Não foi possível aplicar o cupom informado. Confira o código e tente novamente.';

const couponAndSubtotal = (codigo: string, subtotal: number) => `${codigo} ${subtotal}`;
