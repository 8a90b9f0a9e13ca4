/** Whether the pointer is on a toast. A press goes through it to what lies beneath, but isn't meant to close that. */
export function isOnToast({ clientX, clientY, target }: Pick<MouseEvent, 'clientX' | 'clientY' | 'target'>): boolean {
  // One that is leaving takes presses also where it no longer stands.
  if (target instanceof Element && target.closest('[data-sonner-toast]')) return true;
  return [...document.querySelectorAll('[data-sonner-toast][data-visible="true"]')].some((toast) => {
    const { left, right, top, bottom } = toast.getBoundingClientRect();
    return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
  });
}
