import { type AxiosError, AxiosHeaders } from 'axios';

/** Failures are logged as they are, and the console would show the request's token, or the password in its body. */
export function hideRequestSecrets(failure: AxiosError): void {
  for (const holder of [failure, failure.response]) {
    if (holder?.config) holder.config = { ...holder.config, headers: new AxiosHeaders(), data: undefined };
  }
}
