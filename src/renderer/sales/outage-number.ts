/** A receipt printed without a connection has the station's own number, and the sale gets another one from the server. */
export function outageNumberHint(sought: string): string | undefined {
  const isOutageNumber = /^(\d{7,9}|OFF-\d+)$/i.test(sought.trim());
  return isOutageNumber ? 'Se o recibo foi feito sem conexão, procure pelo dia e pelo valor.' : undefined;
}
