import { isMixed, isOnlinePayment, needsCustomer } from '../../data/payment-codes.ts';

export const namesCustomer = (code: string) => needsCustomer(code) || isOnlinePayment(code);

export const servesPartialPayment = (code: string) => !isMixed(code) && !namesCustomer(code);
