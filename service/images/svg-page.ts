import { send } from '../http';
import type { Page } from '../part';

/** Serves a fixed drawing. With `isStretched` it fills a box of another shape, and loses its proportions. */
export const svgPage =
  (width: number, height: number, body: string, { isStretched = false } = {}): Page =>
  ({ response }) => {
    const size = `width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"`;
    const fit = isStretched ? ' preserveAspectRatio="none"' : '';
    return send(
      response,
      200,
      'image/svg+xml',
      `<svg xmlns="http://www.w3.org/2000/svg" ${size}${fit}>${body}</svg>`,
    );
  };
