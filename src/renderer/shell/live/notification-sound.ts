const VOLUME = 0.7;

/** The one sound that repeats until it is stopped. */
let loop: HTMLAudioElement | undefined;

/** Plays a file of the folder `sounds`. A sound that the browser refuses is only logged. */
export function playNotificationSound(file = 'pedido-novo.mp3', repeats = false): void {
  if (repeats && loop && !loop.paused) return;
  try {
    const sound = new Audio(`${import.meta.env.BASE_URL}sounds/${file}`);
    sound.volume = VOLUME;
    sound.loop = repeats;
    if (repeats) loop = sound;
    sound.play().catch((reason) => {
      console.warn('[sound] play bloqueado pelo navegador:', reason);
      if (loop === sound) loop = undefined;
    });
  } catch (error) {
    console.warn('[sound] erro ao criar audio:', error);
    if (repeats) loop = undefined;
  }
}

export function stopNotificationLoop(): void {
  if (!loop) return;
  loop.pause();
  loop.currentTime = 0;
  loop = undefined;
}

/** A WAV file of a single sample. */
const SILENCE = 'data:audio/wav;base64,UklGRiYAAABXQVZFZm10IBAAAAABAAEARKwAAIhYAQACABAAZGF0YQIAAAAAAA==';

// Browsers let a page make a noise only after the user has touched it, and some only if it made one at that moment.
const firstTouches = ['click', 'touchstart', 'keydown'];
for (const event of firstTouches) document.addEventListener(event, unlockSound, { passive: true });

function unlockSound(): void {
  for (const event of firstTouches) document.removeEventListener(event, unlockSound);
  const silence = new Audio(SILENCE);
  silence.volume = 0;
  silence.play().catch(() => {});
}
