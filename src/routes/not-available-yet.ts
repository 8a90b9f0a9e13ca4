/** Stands in for an operation that this version does not have. */
export function notAvailableYet(): never {
  throw new Error('Esta função ainda não está disponível nesta versão.');
}
