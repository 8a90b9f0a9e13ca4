const QUIET_MS = 120;

/** Changes often come in bursts: what follows from them is done once, when there has been none for a moment. */
export class BurstTimers {
  readonly #pending = new Map<string, ReturnType<typeof setTimeout>>();

  /** Bursts under different keys don't delay each other. */
  run(key: string, work: () => void): void {
    clearTimeout(this.#pending.get(key));
    this.#pending.set(
      key,
      setTimeout(() => {
        this.#pending.delete(key);
        work();
      }, QUIET_MS),
    );
  }

  cancel(): void {
    for (const timer of this.#pending.values()) clearTimeout(timer);
    this.#pending.clear();
  }
}
