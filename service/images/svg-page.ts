import { send } from '../http';
import type { Page } from '../part';

/** Serves a fixed drawing at its own size. */
export const svgPage =
  (width: number, height: number, body: string): Page =>
  ({ response }) =>
    send(
      response,
      200,
      'image/svg+xml',
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`,
    );
