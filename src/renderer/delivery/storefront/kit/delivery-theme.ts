import type { CSSProperties } from 'react';

/** The storefront's one theme. It goes on the page's root and on every layer, which lie outside of it. */
export function deliveryThemeStyle(): CSSProperties {
  return deliveryTheme;
}

const deliveryTheme = {
  '--delivery-primary': 'var(--color-accent)',
  '--delivery-primary-hover': 'var(--color-accent-strong)',
  '--delivery-primary-soft': 'var(--color-accent-soft)',
  '--delivery-primary-soft-border': 'color-mix(in srgb, var(--color-accent) 35%, transparent)',
  '--delivery-primary-ring': 'color-mix(in srgb, var(--color-accent) 20%, transparent)',
  '--delivery-primary-shadow': 'color-mix(in srgb, var(--color-accent) 85%, transparent)',
  '--delivery-gradient-from': 'var(--color-accent)',
  '--delivery-gradient-via': 'var(--color-accent-strong)',
  '--delivery-gradient-to': 'var(--color-ink)',
} as CSSProperties;
