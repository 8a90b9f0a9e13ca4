const TIPO_CUPOM_CHANGED = 'tipoCupomChanged';

export function announceTipoCupomChanged(): void {
  window.dispatchEvent(new Event(TIPO_CUPOM_CHANGED));
}

export function onTipoCupomChanged(listener: () => void): () => void {
  window.addEventListener(TIPO_CUPOM_CHANGED, listener);
  return () => window.removeEventListener(TIPO_CUPOM_CHANGED, listener);
}
