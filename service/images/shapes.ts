/** Art made of plain shapes, which both an SVG still and the frames of a clip can be drawn from. */
import { readFileSync } from 'node:fs';
import { send } from '../http';
import type { Page } from '../part';

export interface Shape {
  path: string;
  fill: string;
  opacity: number;
  /** The arguments of an SVG or canvas matrix. */
  matrix: number[];
}

export const toPaths = (shapes: Shape[]): string =>
  shapes
    .map(
      ({ path, fill, opacity, matrix }) =>
        `<path d="${path}" fill="${fill}" opacity="${opacity}" transform="matrix(${matrix.join(' ')})"/>`,
    )
    .join('');

export const clipPage =
  (file: URL): Page =>
  ({ response }) =>
    send(response, 200, 'video/webm', readFileSync(file));
