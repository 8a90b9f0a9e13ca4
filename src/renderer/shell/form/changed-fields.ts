/** What `now` says differently from `before`. A field is cleared with null: one that `now` leaves out stays as it is stored. */
export function changedFields<Body extends object>(before: Body, now: Body): Partial<Body> {
  return fieldsWhere(now, (name) => now[name] !== undefined && !isSameValue(now[name], before[name]));
}

export function fieldsWhere<Values>(values: Values, isWanted: (name: keyof Values) => boolean): Partial<Values> {
  const wanted = Object.entries(values as object).filter(([name]) => isWanted(name as keyof Values));
  return Object.fromEntries(wanted) as Partial<Values>;
}

export function isSameValue(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}
