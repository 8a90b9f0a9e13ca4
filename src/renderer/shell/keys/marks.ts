// What the keys can't know of a dialog or field by themselves is spread on it.

/**
 * On what the second press of a double one must not answer, if the first led there: a dialog's last step, or a form that Enter sends as it
 * stands. `Confirmation`, `SuccessDialog` and small dialogs without fields or choices are so by themselves.
 */
export const asks = { 'data-asks': '' };

/** On a small dialog that changes nothing, and only leads on: quick hands answer it by the second press. */
export const leadsOn = { 'data-small': undefined };

/** On anything in a dialog about money or the owner's consent: no article is rung up meanwhile, and no scanned code goes into a field. */
export const refusesArticles = { 'data-refuses-articles': '' };

/** On a text field over which articles are scanned, as a name, a note or a password: none of them goes into it. */
export const typedByHand = { 'data-typed-by-hand': '' };
