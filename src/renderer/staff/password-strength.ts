export interface PasswordStrength {
  /** 0 to 4. */
  score: number;
  label: string;
}

export function passwordStrength(password: string): PasswordStrength {
  if (!password) return { score: 0, label: 'Vazia' };
  const score = [
    password.length >= 8,
    /[a-z]/.test(password) && /[A-Z]/.test(password),
    /\d/.test(password),
    /[^A-Za-z0-9]/.test(password),
  ].filter(Boolean).length;
  return { score, label: labels[score] ?? '' };
}

const labels = ['Muito fraca', 'Fraca', 'Ok', 'Boa', 'Forte'];
