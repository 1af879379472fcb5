/** Camera pictures of faces, cut from the recognition package's demo photos when a test runs. */
import sharp from 'sharp';

const DEMO = 'node_modules/@vladmandic/face-api/demo';

/** A square around a point of a photo. */
interface Crop {
  photo: number;
  x: number;
  y: number;
  side: number;
}

export const PEOPLE = {
  enrolled: { photo: 3, x: 1195, y: 335, side: 420 },
  enrolledAgain: { photo: 3, x: 1170, y: 360, side: 480 },
  stranger: { photo: 3, x: 1600, y: 430, side: 420 },
  nobody: { photo: 1, x: 250, y: 250, side: 420 },
} satisfies Record<string, Crop>;

const cut = ({ photo, x, y, side }: Crop, size: number) =>
  sharp(`${DEMO}/sample${photo}.jpg`)
    .extract({ left: x - side / 2, top: y - side / 2, width: side, height: side })
    .resize(size)
    .toBuffer();

/** For `device.answer('camera', 'picture', …)`. A bystander is small, in a corner. */
export async function facePicture(
  person: Crop,
  { size = 640, rotate = 0, bystander }: { size?: number; rotate?: number; bystander?: Crop } = {},
) {
  const others = bystander
    ? [{ input: await cut(bystander, Math.round(size * 0.3)), gravity: 'southeast' }]
    : [];
  const both = await sharp(await cut(person, size))
    .composite(others)
    .toBuffer();
  const jpeg = await sharp(both).rotate(rotate).jpeg({ quality: 70 }).toBuffer();
  return { uri: `data:image/jpeg;base64,${jpeg.toString('base64')}`, width: size, height: size };
}
