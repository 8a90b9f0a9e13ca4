import { groupById } from '../../../data/group-by-id.ts';
import { withinTime } from '../../../data/time-limit.ts';

interface WaitingTicket {
  destino: string;
  chave_grupo: string;
}

interface PrintRoundsWork<Ticket> {
  /** In the order in which they are due. */
  readWaiting(): Promise<readonly Ticket[]>;
  /** Whether it came out here. Fails when it didn't come out at all. */
  print(ticket: Ticket): Promise<boolean>;
}

const FIRST_PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 60_000;

/** As a reservation. A printer that never answers must not keep the other tickets waiting for ever. */
const LONGEST_PRINT_MS = 2 * 60_000;

/**
 * Tries the tickets that wait, one after the other at each station and one round after the other: a printer that is off must
 * cost the computer nothing.
 */
export class PrintRounds<Ticket extends WaitingTicket> {
  readonly #work: PrintRoundsWork<Ticket>;
  /** What ended a station's latest round. The next one begins behind it, as it may be unprintable by itself. */
  #stuck = new Map<unknown, string>();
  #isAnyMissing = false;
  #isWanted = false;
  #isRunning = false;
  #isStopped = false;
  #pauseMs = FIRST_PAUSE_MS;
  #pause: ReturnType<typeof setTimeout> | undefined;

  constructor(work: PrintRoundsWork<Ticket>) {
    this.#work = work;
  }

  /** Now, or after the round under way. */
  begin(): void {
    this.#endPause();
    this.#isWanted = true;
    if (!this.#isRunning) void this.#run();
  }

  /** A ticket that went to the printer at once didn't come out. */
  tellFailure(): void {
    this.#isAnyMissing = true;
    if (!this.#isRunning) this.#beginPause();
  }

  /** A station that was stuck prints again. */
  tellPrinted(destino: unknown): void {
    if (this.#stuck.has(destino)) this.begin();
  }

  stop(): void {
    this.#isStopped = true;
    this.#endPause();
  }

  async #run(): Promise<void> {
    this.#isRunning = true;
    while (this.#isWanted && !this.#isStopped) {
      this.#isWanted = false;
      const wasAnyMissing = this.#isAnyMissing;
      this.#isAnyMissing = false;
      try {
        if ((await this.#round()) || !this.#isAnyMissing) this.#pauseMs = FIRST_PAUSE_MS;
      } catch {
        this.#isAnyMissing ||= wasAnyMissing;
      }
    }
    this.#isRunning = false;
    if (this.#isAnyMissing) this.#beginPause();
  }

  /** True when anything came out. */
  async #round(): Promise<boolean> {
    const stations = groupById(await this.#work.readWaiting(), ({ destino }) => destino);
    const stuck = this.#stuck;
    this.#stuck = new Map();
    const printed = [...stations].map(([destino, tickets]) => this.#tryInTurn(behind(stuck.get(destino), tickets)));
    return (await Promise.all(printed)).includes(true);
  }

  async #tryInTurn(tickets: readonly Ticket[]): Promise<boolean> {
    let isAnyPrinted = false;
    for (const ticket of tickets) {
      if (this.#isStopped) break;
      try {
        if (await withinTime(this.#work.print(ticket), LONGEST_PRINT_MS)) isAnyPrinted = true;
      } catch {
        this.#stuck.set(ticket.destino, ticket.chave_grupo);
        this.#isAnyMissing = true;
        break;
      }
    }
    return isAnyPrinted;
  }

  #beginPause(): void {
    if (this.#pause || this.#isStopped) return;
    this.#pause = setTimeout(() => this.begin(), this.#pauseMs);
    this.#pauseMs = Math.min(2 * this.#pauseMs, LONGEST_PAUSE_MS);
  }

  #endPause(): void {
    clearTimeout(this.#pause);
    this.#pause = undefined;
  }
}

function behind<Ticket extends WaitingTicket>(key: string | undefined, tickets: readonly Ticket[]): Ticket[] {
  const next = tickets.findIndex(({ chave_grupo }) => chave_grupo === key) + 1;
  return [...tickets.slice(next), ...tickets.slice(0, next)];
}
