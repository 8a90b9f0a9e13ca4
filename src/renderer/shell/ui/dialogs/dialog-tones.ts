/** Other than blue only where the colour says something: money in or out, a warning. */
export const dialogTones = {
  accent: { band: 'bg-accent-soft', square: 'bg-accent/12 text-accent' },
  success: { band: 'bg-success-soft', square: 'bg-success/12 text-success-ink' },
  warning: { band: 'bg-warning-soft', square: 'bg-warning/20 text-warning-ink' },
  danger: { band: 'bg-danger-soft', square: 'bg-danger/12 text-danger-ink' },
};

export type DialogTone = keyof typeof dialogTones;
