/** The chosen days or minutes after one of them was put on or taken off, in rising order. */
export function withChoice(chosen: readonly number[], value: number, isChosen: boolean): number[] {
  const others = chosen.filter((other) => other !== value);
  return isChosen ? [...others, value].sort((a, b) => a - b) : others;
}

export const daysBeforeLabel = (days: number) => `${daysLabel(days)} antes`;
export const daysAfterLabel = (days: number) => `${daysLabel(days)} depois`;
export const minutesBeforeLabel = (minutes: number) =>
  minutes < 60 ? `${minutes} min antes` : `${minutes / 60}h antes`;

export const daysLabel = (days: number) => `${days} dia${days > 1 ? 's' : ''}`;
