/** Tolvarin's own logo, for a company that has none. */
export const appLogoUrl = `${import.meta.env.BASE_URL}icon.svg`;
