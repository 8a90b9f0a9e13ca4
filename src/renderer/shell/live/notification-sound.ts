const VOLUME = 0.7;

/** The one sound that repeats until it is stopped. */
let loop: HTMLAudioElement | undefined;

/** Sounds that the browser refused, by their files. They wait for the user's next touch. */
const refused = new Map<string, HTMLAudioElement>();

/** Plays a file of the folder `sounds`. */
export function playNotificationSound(file: string, repeats = false): void {
  if (repeats && loop && (!loop.paused || refused.has(file))) return;
  try {
    const sound = new Audio(`${import.meta.env.BASE_URL}sounds/${file}`);
    sound.volume = VOLUME;
    sound.loop = repeats;
    if (repeats) loop = sound;
    start(file, sound);
  } catch (error) {
    console.warn('[sound] erro ao criar audio:', error);
    if (repeats) loop = undefined;
  }
}

export function stopNotificationLoop(): void {
  if (!loop) return;
  for (const [file, sound] of refused) if (sound === loop) refused.delete(file);
  loop.pause();
  loop.currentTime = 0;
  loop = undefined;
}

function start(file: string, sound: HTMLAudioElement): void {
  sound.play().catch((reason) => {
    const isStopped = sound.loop && loop !== sound;
    if (isStopped) return;
    console.warn('[sound] play bloqueado pelo navegador:', reason);
    if (reason?.name === 'NotAllowedError') refused.set(file, sound);
    else if (sound === loop) loop = undefined;
  });
}

/** A WAV file of a single sample. */
const SILENCE = 'data:audio/wav;base64,UklGRiYAAABXQVZFZm10IBAAAAABAAEARKwAAIhYAQACABAAZGF0YQIAAAAAAA==';

// Browsers let a page make a noise only after the user has touched it, and some only if it made one at that moment.
const touches = ['click', 'touchend', 'keydown'];
for (const event of touches) document.addEventListener(event, unlockSound, { passive: true });

function unlockSound(): void {
  const silence = new Audio(SILENCE);
  silence.volume = 0;
  silence.play().then(
    () => {
      for (const event of touches) document.removeEventListener(event, unlockSound);
    },
    // Not every key counts as a touch; the next event tries again.
    () => undefined,
  );
  const waiting = [...refused];
  refused.clear();
  for (const [file, sound] of waiting) start(file, sound);
}
