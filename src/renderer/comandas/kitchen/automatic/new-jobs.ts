import { isMissingUnits, type KitchenPrintJob } from '../preparation-groups.ts';

/** Tells the orders that reach an open board from those that were there already, and treats each once. */
export class NewJobs {
  /** The station of the latest list; null before the first one. */
  #shown: Shown | null = null;
  readonly #waitingAtStart = new Map<string, number>();
  readonly #handled = new Set<string>();
  readonly #running = new Set<string>();

  /** A job whose treatment fails is new again in the next list. */
  treat(jobs: readonly KitchenPrintJob[], shown: Shown, treatment: (job: KitchenPrintJob) => Promise<void>): void {
    this.#leaveAlone(jobs.filter((job) => !this.#wasShown(job)));
    this.#shown = shown;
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

  #wasShown({ destino }: KitchenPrintJob): boolean {
    return this.#shown !== null && [undefined, destino].includes(this.#shown.destino);
  }

  /** What waits when the board opens, or comes to show its station, counts only once it grows. */
  #leaveAlone(waiting: readonly KitchenPrintJob[]): void {
    for (const { chave_impressao, quantidade } of waiting) this.#waitingAtStart.set(chave_impressao, quantidade);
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

/** Without a station: all of them. */
interface Shown {
  destino?: string;
}
