export interface ScaleReading {
  /** Kilograms. */
  weight: number;
  stable: boolean;
}

/** The weight in a frame: a Filizola's answer, or the text with kg or g that other scales send. */
export function parseFilizola(frame: string): ScaleReading | null {
  if (frame.length < 2) return null;

  const answer = numberIn(/^P\s*([+-]?\s*\d+)\s*$/i, frame);
  if (answer >= 0) return { weight: answer / 1000, stable: true };

  const marks = frame.toUpperCase();
  const stable = marks.includes('ST') && !marks.includes('US');
  const kilograms = numberIn(/([+-]?\s*\d+[.,]\d+)\s*kg/i, frame);
  if (kilograms >= 0) return { weight: kilograms, stable };
  const grams = numberIn(/([+-]?\s*\d+)\s*g\b/i, frame);
  if (grams >= 0) return { weight: grams / 1000, stable };

  const digits = numberIn(/^[PNT]?\+?0*(\d{1,6})\s*$/, frame);
  return digits >= 0 ? { weight: digits / 1000, stable: true } : null;
}

/** The number that the pattern's group finds; not a number, which no comparison accepts, when it finds none. */
function numberIn(pattern: RegExp, frame: string): number {
  const found = pattern.exec(frame)?.[1];
  return found === undefined ? Number.NaN : Number(found.replace(/\s/g, '').replace(',', '.'));
}
