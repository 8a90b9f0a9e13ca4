const LONGEST_SIDE = 1600;
const QUALITY = 0.85;

/** A picture small enough to send, whatever camera it comes from. What can't be read as one stays as it is. */
export async function downscaleImage(file: File): Promise<File> {
  if (!file.type.startsWith('image/')) return file;
  try {
    const name = `${file.name.replace(/\.[^.]*$/, '')}.jpg`;
    return new File([await drawAsJpeg(file)], name, { type: 'image/jpeg' });
  } catch {
    return file;
  }
}

async function drawAsJpeg(file: File): Promise<Blob> {
  const picture = await createImageBitmap(file);
  const scale = Math.min(1, LONGEST_SIDE / Math.max(picture.width, picture.height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(picture.width * scale);
  canvas.height = Math.round(picture.height * scale);

  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('This browser has no canvas to draw on.');
  // A JPEG has no transparency: without a ground of their own, logos would stand on black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();

  return new Promise((resolve, reject) => {
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('Not encoded.'))), 'image/jpeg', QUALITY);
  });
}
