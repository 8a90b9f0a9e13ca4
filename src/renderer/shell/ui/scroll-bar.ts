/**
 * Tells the style sheets how much room a scroll bar takes, as `--scroll-bar`: none on touch screens, and elsewhere it changes with
 * the system and the page's zoom.
 */
export function measureScrollBar(): void {
  const box = document.createElement('div');
  box.style.cssText = 'position: fixed; visibility: hidden; width: 100px; overflow-y: scroll';
  const inside = box.appendChild(document.createElement('div'));
  document.body.append(box);
  new ResizeObserver(([entry]) => {
    document.documentElement.style.setProperty('--scroll-bar', `${100 - (entry?.contentRect.width ?? 100)}px`);
  }).observe(inside);
}
