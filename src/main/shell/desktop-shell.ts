/** All that the host needs of a desktop shell. The host's logic knows only this; each adapter translates it one to one. */
export interface DesktopShell {
  /** True when the host runs from the installed package, false in a development run. */
  readonly installed: boolean;
  readonly version: string;
  readonly folders: ShellFolders;

  /** Takes the lock on the user-data folder. False when a running host holds it; that host's `onSecondStart` then fires. */
  takeLock(onSecondStart: () => void): Promise<boolean>;
  /** Application user-model identity, by which Windows groups the window with its taskbar entry. */
  setWindowsIdentity(id: string): void;
  /** The language of what the shell draws itself, such as date fields, whatever the system's is. Before it is ready. */
  setLanguage(tag: string): void;
  allowMediaWithoutGesture(): void;
  whenReady(): Promise<void>;
  onActivate(listener: () => void): void;
  onAllWindowsClosed(listener: () => void): void;
  quit(): void;

  /** Registers the one handler of a request/answer channel of the bridge. */
  handle(channel: string, handler: ChannelHandler): void;
  openWindow(options: ShellWindowOptions): ShellWindow;
  openWindows(): ShellWindow[];
  /** A page that is never shown, isolated from the host and blank until a document is written into it. */
  openHiddenPage(): Promise<HiddenPage>;

  /** Names of the installed printers; none while no window is open. */
  listPrinters(): Promise<string[]>;
  /** Slow on Windows, so only for screens that show it. */
  defaultPrinter(): Promise<string | null>;
  /** Shows an information box and answers the index of the chosen button, or `cancelId` when closed without a choice. */
  showMessage(options: ShellMessage): Promise<number>;
  /** Answers the chosen path, or null when cancelled. */
  chooseSavePath(options: SavePathOptions): Promise<string | null>;
  /** Opens a file with its associated program. Answers the shell's message, empty on success. */
  openPath(path: string): Promise<string>;
  openExternal(address: string): Promise<void>;
  /** Ends the process that holds the pages' connections. A new one takes its place, and the pages stay. */
  renewConnections(): Promise<void>;

  /** Enciphers for this user of the machine, or null where the shell has no such encryption. */
  protect(text: string): Buffer | null;
  /** The text again; throws when it was not enciphered by this user on this machine. */
  unprotect(data: Buffer): string;
}

export interface ShellFolders {
  /** Per-user data of the application. */
  userData: string;
  temp: string;
  /** Holds the folder `renderer` with the built interface. */
  app: string;
  /** Holds `build/icon.ico`. */
  resources: string;
}

/** The frame that sent a request over the bridge. */
export interface ChannelSender {
  isMainWindow: boolean;
  isTopFrame: boolean;
  /** Address of the page that the frame shows. */
  address: string;
}

export type ChannelHandler = (sender: ChannelSender, argument: unknown) => unknown;

export interface ShellWindowOptions {
  title: string;
  icon: string;
  width: number;
  height: number;
  minWidth: number;
  minHeight: number;
}

/** A main window: created hidden, without a menu bar, its page isolated and given the bridge. */
export interface ShellWindow {
  load(address: string): Promise<void>;
  /** Fires once, when the page can first be painted. */
  onReadyToShow(listener: () => void): void;
  /** The page wants to open a window. It never does; the listener decides what becomes of the address. */
  onOpenRequest(listener: (address: string) => void): void;
  /** The page is about to leave for another address. Answering false cancels it. Fragment changes do not fire. */
  onNavigate(listener: (address: string) => boolean): void;
  /** Ctrl with the mouse wheel, or a trackpad pinch. */
  onZoomGesture(listener: (direction: 'in' | 'out') => void): void;
  /** Takes these keys, pressed with Ctrl, away from the page. */
  onControlKeys(keys: readonly string[], listener: (key: string) => void): void;
  /** Level as in 1.2 to the power of the level; 0 is 100 %. */
  setZoomLevel(level: number): void;
  show(): void;
  maximize(): void;
  /** Brings the window back if it is minimised or hidden, and focuses it. */
  restoreAndFocus(): void;
  openDeveloperTools(): void;
}

export interface HiddenPage {
  /** Writes the document into the blank page, as its whole content. */
  write(html: string): Promise<void>;
  /** Runs a self-contained function inside the page. */
  run<Argument, Answer>(inPage: (argument: Argument) => Answer | Promise<Answer>, argument: Argument): Promise<Answer>;
  /** Prints without a dialog, backgrounds included and without margins. */
  print(job: PagePrintJob): Promise<{ ok: boolean; error: string | null }>;
  /** Renders at the page size that the document's styles declare, backgrounds included. */
  toPdf(): Promise<Buffer>;
  close(): Promise<void>;
}

export interface PagePrintJob {
  printerName: string;
  copies: number;
  /** In micrometres; without it the printer's default page size holds. */
  pageSize?: { width: number; height: number };
}

export interface ShellMessage {
  title: string;
  message: string;
  buttons: string[];
  defaultId: number;
  cancelId: number;
}

export interface SavePathOptions {
  title: string;
  defaultName: string;
  filterName: string;
  extension: string;
}
