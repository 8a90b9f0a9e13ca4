export interface Decoder {
  detector: { detect(picture: HTMLVideoElement): Promise<readonly Detection[]> };
  pauseMs: number;
  showsBox: boolean;
}

interface Detection {
  rawValue: string;
  boundingBox?: { x: number; y: number; width: number; height: number };
}

/** Where a code was seen, in percent of the picture. */
export interface CodeBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface CameraScan {
  video: HTMLVideoElement;
  camera: Pick<MediaDevices, 'getUserMedia'>;
  loadDecoders: () => Promise<readonly Decoder[]>;
  onStarted: () => void;
  onFailure: (error: unknown) => void;
  onBox: (box: CodeBox) => void;
  /** Called once, with the camera already released. */
  onCode: (code: string) => void;
}

/** Plays the rear camera and reads its picture until a code is found. Answers the function that gives up, at any moment. */
export function startCameraScan({ video, camera, loadDecoders, ...listeners }: CameraScan): () => void {
  let stream: MediaStream | undefined;
  let isStopped = false;

  async function start(): Promise<void> {
    const granted = await camera
      .getUserMedia({ video: { ...rearCamera, width: { ideal: 1280 }, height: { ideal: 720 } } })
      .catch((error) => (isStopped ? Promise.reject(error) : camera.getUserMedia({ video: rearCamera })));
    stream = granted;
    if (isStopped) return releaseCamera();
    video.srcObject = granted;
    const [decoders] = await Promise.all([loadDecoders(), playWithinLimit(video)]);
    if (isStopped) return;
    listeners.onStarted();
    for (const decoder of decoders) void keepReading(decoder);
  }

  async function keepReading({ detector, pauseMs, showsBox }: Decoder): Promise<void> {
    while (!isStopped) {
      // A picture that can't be read is followed by the next one.
      const [found] = await detector.detect(video).catch(() => []);
      if (isStopped) return;
      const box = showsBox && found && boxOf(found, video);
      if (box) listeners.onBox(box);
      const code = found?.rawValue.trim();
      if (code) {
        stop();
        return listeners.onCode(code);
      }
      await new Promise((resolve) => setTimeout(resolve, pauseMs));
    }
  }

  function releaseCamera(): void {
    for (const track of stream?.getTracks() ?? []) track.stop();
  }

  function stop(): void {
    isStopped = true;
    releaseCamera();
    video.pause();
    video.srcObject = null;
  }

  start().catch((error) => {
    if (isStopped) return;
    stop();
    listeners.onFailure(error);
  });
  return stop;
}

const rearCamera = { facingMode: { ideal: 'environment' } };

const LONGEST_START_MS = 5000;

function playWithinLimit(video: HTMLVideoElement): Promise<void> {
  return new Promise((resolve, reject) => {
    const limit = setTimeout(() => reject(new Error('A câmera não enviou imagem.')), LONGEST_START_MS);
    video
      .play()
      .then(resolve, reject)
      .finally(() => clearTimeout(limit));
  });
}

/** Kept inside the picture. */
function boxOf({ boundingBox: box }: Detection, video: HTMLVideoElement): CodeBox | null {
  const width = video.videoWidth || video.clientWidth;
  const height = video.videoHeight || video.clientHeight;
  if (!box || !width || !height) return null;
  return {
    left: Math.max(4, (box.x / width) * 100),
    top: Math.max(4, (box.y / height) * 100),
    width: Math.min(92, (box.width / width) * 100),
    height: Math.min(35, Math.max(12, (box.height / height) * 100)),
  };
}
