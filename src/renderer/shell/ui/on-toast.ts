/** Whether the pointer is on a toast. A press goes through it to what lies beneath, but isn't meant to close that. */
export function isOnToast({ clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>): boolean {
  return [...document.querySelectorAll('[data-sonner-toast][data-visible="true"]')].some((toast) => {
    const { left, right, top, bottom } = toast.getBoundingClientRect();
    return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
  });
}
