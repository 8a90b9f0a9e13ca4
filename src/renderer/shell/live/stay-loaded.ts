const RENAMING_MS = 4 * 60 * 1000;

/**
 * To save memory, Chrome unloads pages that have lain behind others for ten minutes, and no order would ring in them. It spares
 * those that change their title there.
 */
export function stayLoaded(): () => void {
  const timer = setInterval(() => {
    if (!document.hidden) return;
    const { title } = document;
    document.title = 'Pedidos';
    document.title = title;
  }, RENAMING_MS);
  return () => clearInterval(timer);
}
