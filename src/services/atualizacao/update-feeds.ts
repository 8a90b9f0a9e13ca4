/** Two folders with the same files: `latest.yml` and the installers it names. Each address ends with a slash. */
export interface UpdateFeeds {
  principal: string;
  /** Asked when the first one fails. */
  reserva: string;
}
