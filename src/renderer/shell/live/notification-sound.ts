import { toast } from '../ui/toast.ts';

const VOLUME = 0.7;
const REFUSED = 'som-bloqueado';

/** A WAV file of a single sample. */
const SILENCE = 'data:audio/wav;base64,UklGRiYAAABXQVZFZm10IBAAAAABAAEARKwAAIhYAQACABAAZGF0YQIAAAAAAA==';

/** For what repeats until it is stopped, and for what sounds once. */
const bell = new Audio(SILENCE);
const chime = new Audio(SILENCE);

/**
 * Those that start only while the user touches the page. Most browsers ask for one touch in all, Safari for one with each player:
 * that's why these two play everything.
 */
const locked = new Set([bell, chime]);

/** Plays a file of the folder `sounds`. */
export function playNotificationSound(file: string, repeats = false): void {
  if (repeats && bell.loop && !bell.paused) return;
  const player = repeats ? bell : chime;
  player.src = `${import.meta.env.BASE_URL}sounds/${file}`;
  player.volume = VOLUME;
  player.loop = repeats;
  start(player);
}

/** Tells before the first order comes that it would not be heard. */
export function testNotificationSound(): void {
  if (locked.has(chime)) start(chime, true);
}

export function stopNotificationLoop(): void {
  bell.loop = false;
  bell.src = SILENCE;
}

function start(player: HTMLAudioElement, tellsRefusal = player.loop): void {
  locked.delete(player);
  const heard = () => toast.dismiss(REFUSED);
  player.play().then(heard, (reason) => {
    // It was stopped, or has the next sound by now.
    if (reason.name === 'AbortError') return;
    console.warn('[sound] play bloqueado pelo navegador:', reason);
    // Without its file it would pass for ringing.
    if (reason.name !== 'NotAllowedError') return player.pause();
    locked.add(player);
    // So it is in a page that the browser opened again by itself, as after an update.
    if (tellsRefusal) toast.askForTouch(REFUSED, 'Som bloqueado', 'Toque nesta página para ouvir os pedidos novos.');
  });
}

for (const event of ['click', 'touchend', 'keydown']) document.addEventListener(event, unlock, { passive: true });

/** What was refused meanwhile sounds now. Not every key counts as a touch: who stays locked is tried again at the next one. */
function unlock(): void {
  for (const player of locked) start(player);
}
