import { isMissingUnits, type KitchenPrintJob } from '../preparation-groups.ts';

/** Tells the orders that reach an open board from those that were there already, and treats each once. */
export class NewJobs {
  readonly #waitingAtStart: Map<string, number>;
  readonly #handled = new Set<string>();
  readonly #running = new Set<string>();

  constructor(waiting: readonly KitchenPrintJob[]) {
    this.#waitingAtStart = new Map(waiting.map((job) => [job.chave_impressao, job.quantidade]));
  }

  /** A job whose treatment fails is new again in the next list. */
  treat(jobs: readonly KitchenPrintJob[], treatment: (job: KitchenPrintJob) => Promise<void>): void {
    for (const job of jobs.filter((one) => this.#isNew(one))) {
      const key = job.chave_impressao;
      this.#handled.add(key);
      this.#running.add(key);
      this.#waitingAtStart.delete(key);
      treatment(job)
        .catch(() => this.#handled.delete(key))
        .finally(() => this.#running.delete(key));
    }
    this.#forgetAllBut(new Set(jobs.map((job) => job.chave_impressao)));
  }

  #isNew(job: KitchenPrintJob): boolean {
    const key = job.chave_impressao;
    if (this.#handled.has(key) || this.#running.has(key) || isMissingUnits(job)) return false;
    return job.quantidade > (this.#waitingAtStart.get(key) ?? 0);
  }

  #forgetAllBut(current: ReadonlySet<string>): void {
    for (const known of [this.#handled, this.#waitingAtStart]) {
      for (const key of known.keys()) if (!current.has(key)) known.delete(key);
    }
  }
}
