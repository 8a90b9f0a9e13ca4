import { apiErrorMessage } from '../data/api-error.ts';
import { toast } from '../shell/ui/toast.ts';
import { describePrintFailure, type PrintResult } from './print-result.ts';

/** Prints or saves, and tells the user when that fails, in whatever way. */
export async function withFailureToast(
  title: string,
  print: () => Promise<PrintResult>,
  describe = describePrintFailure,
): Promise<Pick<PrintResult, 'ok' | 'canceled'>> {
  try {
    const result = await print();
    if (!result.ok) toast.error(title, describe(result));
    return result;
  } catch (error) {
    toast.error(title, apiErrorMessage(error));
    return { ok: false };
  }
}
