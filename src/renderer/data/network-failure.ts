import type { AxiosError, AxiosResponse } from 'axios';

/** True for a request that was cancelled, or went to the network and got no answer from the server. */
export function isNetworkFailure(failure: unknown): boolean {
  return isAxiosError(failure) && !failure.response && !failure.config?.__offlineResolved;
}

/**
 * True when a write of `apiClient` may have been carried out, though nobody said so: it got no answer, or a gateway's error. What a
 * screen throws itself counts as an answer.
 */
export function isUnanswered(failure: unknown): boolean {
  return isAxiosError(failure) && failure.code !== 'ERR_CANCELED' && !isServerRefusal(failure);
}

/** True when the server said no, as opposed to being away or in trouble. */
export function isServerRefusal(failure: unknown): failure is AxiosError & { response: AxiosResponse } {
  return isAxiosError(failure) && failure.response !== undefined && failure.response.status < 500;
}

/** Axios tells its errors by this mark. Its own check would load it into the pages of customers, which do without. */
function isAxiosError(failure: unknown): failure is AxiosError {
  return (failure as Partial<AxiosError> | null | undefined)?.isAxiosError === true;
}
