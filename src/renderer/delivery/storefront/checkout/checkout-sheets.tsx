import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { StorefrontErrorDialog } from '../kit/storefront-error-dialog.tsx';
import type { Storefront, StorefrontAccount, StorefrontBag } from '../page/storefront-state.ts';
import { CheckoutBag } from './checkout-bag.tsx';
import { CheckoutPayment } from './checkout-payment.tsx';
import { CheckoutPrompts } from './checkout-prompts.tsx';
import { CheckoutReview } from './checkout-review.tsx';
import { useCheckout } from './use-checkout.ts';
import { useCoupon } from './use-coupon.ts';
import { usePaymentChoice } from './use-payment-choice.ts';

interface CheckoutSheetsProps {
  storefront: Storefront;
  bag: StorefrontBag;
  account: StorefrontAccount;
}

/** From the bag to a paid order. */
export function CheckoutSheets({ storefront, ...others }: CheckoutSheetsProps) {
  const { store } = storefront;
  return store && <OpenCheckout storefront={storefront} store={store} {...others} />;
}

function OpenCheckout({ storefront, store, bag, account }: CheckoutSheetsProps & { store: PublicDeliveryStore }) {
  const open = { ...storefront, store };
  const coupon = useCoupon(open);
  const checkout = useCheckout(open, coupon.whenChecked);
  usePaymentChoice(open);

  const { erroPedido } = storefront.state;
  const closeError = () => storefront.change({ erroPedido: null });
  return (
    <>
      <CheckoutBag storefront={open} bag={bag} account={account} checkout={checkout} />
      <CheckoutReview storefront={open} checkout={checkout} />
      <CheckoutPayment storefront={open} account={account} checkout={checkout} />
      <CheckoutPrompts storefront={open} checkout={checkout} coupon={coupon} />
      <StorefrontErrorDialog
        open={erroPedido !== null}
        title={erroPedido?.title ?? ''}
        description={erroPedido?.description ?? ''}
        onClose={closeError}
      />
    </>
  );
}
