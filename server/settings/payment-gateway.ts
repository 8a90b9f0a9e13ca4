const MINUTE = 60 * 1000;

/** The payment gateway in its test mode: what it is given to check or to transfer is done a minute later. */
export function gatewayIsDone(since: string): boolean {
  return Date.now() - Date.parse(since) >= MINUTE;
}
