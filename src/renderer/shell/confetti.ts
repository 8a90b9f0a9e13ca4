const DURATION_MS = 3000;
const BURST_EVERY_MS = 250;
const PARTICLES = 50;
const START_VELOCITY = 30;
const LIFE_FRAMES = 60;

interface Particle {
  x: number;
  y: number;
  angle: number;
  velocity: number;
  spin: number;
  color: string;
  frame: number;
}

/** Bursts from both sides of the window, above everything, for three seconds. Answers how to stop them. */
export function startConfetti(): () => void {
  if (window.matchMedia('(prefers-reduced-motion: reduce)').matches) return () => {};

  const canvas = document.createElement('canvas');
  canvas.ariaHidden = 'true';
  canvas.className = 'pointer-events-none fixed inset-0 z-80 size-full';
  canvas.width = window.innerWidth;
  canvas.height = window.innerHeight;
  document.body.append(canvas);

  const colors = themeColors();
  const particles: Particle[] = [];
  const startedAt = performance.now();
  const bursts = setInterval(() => {
    const left = 1 - (performance.now() - startedAt) / DURATION_MS;
    if (left <= 0) return clearInterval(bursts);
    for (const side of [0.1, 0.7]) particles.push(...burst(canvas, side, Math.round(PARTICLES * left), colors));
  }, BURST_EVERY_MS);

  let frame = requestAnimationFrame(function draw(now) {
    drawParticles(canvas, particles);
    if (particles.length > 0 || now - startedAt < DURATION_MS) frame = requestAnimationFrame(draw);
  });

  return () => {
    clearInterval(bursts);
    cancelAnimationFrame(frame);
    canvas.remove();
  };
}

function themeColors(): string[] {
  const theme = getComputedStyle(document.documentElement);
  return ['accent', 'success', 'warning', 'danger', 'violet'].map((name) => theme.getPropertyValue(`--color-${name}`));
}

/** From one point in the fifth of the window that begins at `side`, between a little above it and low down. */
function burst(canvas: HTMLCanvasElement, side: number, count: number, colors: string[]): Particle[] {
  const x = (side + Math.random() * 0.2) * canvas.width;
  const y = (Math.random() - 0.2) * canvas.height;
  return Array.from({ length: count }, (_, index) => ({
    x,
    y,
    angle: Math.random() * 2 * Math.PI,
    velocity: START_VELOCITY * (0.5 + Math.random() / 2),
    spin: Math.random() * Math.PI,
    color: colors[index % colors.length] ?? '',
    frame: 0,
  }));
}

function drawParticles(canvas: HTMLCanvasElement, particles: Particle[]) {
  const pen = canvas.getContext('2d');
  if (!pen) return;
  pen.clearRect(0, 0, canvas.width, canvas.height);
  for (const particle of particles) {
    particle.x += Math.cos(particle.angle) * particle.velocity;
    particle.y += Math.sin(particle.angle) * particle.velocity + 3;
    particle.velocity *= 0.9;
    particle.spin += 0.1;
    particle.frame += 1;

    pen.globalAlpha = Math.max(0, 1 - particle.frame / LIFE_FRAMES);
    pen.fillStyle = particle.color;
    pen.setTransform(1, 0, 0, Math.cos(particle.spin), particle.x, particle.y);
    pen.fillRect(-5, -4, 10, 8);
    pen.setTransform(1, 0, 0, 1, 0, 0);
  }
  particles.splice(0, particles.length, ...particles.filter(({ frame }) => frame < LIFE_FRAMES));
}
