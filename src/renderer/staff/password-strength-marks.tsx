import { Badge } from '../shell/ui/badge.tsx';
import { classes } from '../shell/ui/classes.ts';
import type { Tone } from '../shell/ui/tone.ts';
import type { PasswordStrength } from './password-strength.ts';

export function PasswordStrengthBadge({ score, label }: PasswordStrength) {
  return <Badge tone={tones[score] ?? 'danger'}>{label}</Badge>;
}

/** Four bars, of which as many are filled as the password is strong. */
export function PasswordStrengthBars({ score }: Pick<PasswordStrength, 'score'>) {
  return (
    <div className="flex gap-1" aria-hidden="true">
      {[1, 2, 3, 4].map((bar) => (
        <span key={bar} className={classes('h-1 flex-1 rounded-full', bar <= score ? fills[score] : 'bg-sunken')} />
      ))}
    </div>
  );
}

const tones: Tone[] = ['danger', 'warning', 'warning', 'success', 'success'];
const fills = ['', 'bg-occupied', 'bg-warning', 'bg-success', 'bg-success'];
