/*
 * Encodes small pictures as PNG with nothing but zlib, by asking a function for the colour at each
 * pixel. The pixels are gathered row by row, compressed as one block and framed as chunks, and the
 * result can be turned into a data URI.
 */
import { crc32, deflateSync } from 'node:zlib';

/** Red, green and blue from 0 to 255, and alpha from 0 to 1. */
export type Pixel = [red: number, green: number, blue: number, alpha: number];

const SIGNATURE = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
const EIGHT_BIT_RGBA = [8, 6, 0, 0, 0];
const NO_FILTER = 0;

function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}

function chunk(type: string, data: Buffer): Buffer {
  // The checksum covers the type and the data, while the length counts the data alone.
  const body = Buffer.concat([Buffer.from(type), data]);
  return Buffer.concat([uint32(data.length), body, uint32(crc32(body))]);
}

/** Encodes the picture that `paint` gives for the centre of each pixel. */
export function png(width: number, height: number, paint: (x: number, y: number) => Pixel): Buffer {
  const bytes: number[] = [];
  for (let y = 0; y < height; y++) {
    // PNG expects a filter byte before each row.
    bytes.push(NO_FILTER);
    for (let x = 0; x < width; x++) {
      const [red, green, blue, alpha] = paint(x + 0.5, y + 0.5);
      // `Buffer.from` keeps only the low eight bits, so a colour of 256 would wrap to 0.
      bytes.push(...[red, green, blue, alpha * 255].map(Math.round));
    }
  }
  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', Buffer.concat([uint32(width), uint32(height), Buffer.from(EIGHT_BIT_RGBA)])),
    chunk('IDAT', deflateSync(Buffer.from(bytes), { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

export const dataUri = (picture: Buffer): string => `data:image/png;base64,${picture.toString('base64')}`;
