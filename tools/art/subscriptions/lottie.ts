/** Builders for the Lottie format. Lists are in painting order, back to front; the format wants the reverse. */

const FRAME_RATE = 60;

export type Point = [x: number, y: number];
export type Shape = object;
export type Layer = object;

/**
 * The animated form of a property, with its keyframes in `k`. `property` recognises it by that
 * key.
 */
interface Keyed {
  a: 1;
  k: object[];
}
type Value<T> = T | Keyed;

const EASE = { o: { x: [0.4], y: [0] }, i: { x: [0.5], y: [1] } };
/**
 * Two decimals keep the JSON short.
 */
const round = (value: number) => Math.round(value * 100) / 100;

/** An animated value that eases from one [frame, value] to the next. */
export const keys = (...frames: [frame: number, value: number | Point][]): Keyed => ({
  a: 1,
  k: frames.map(([t, value]) => ({ t: round(t), s: [value].flat().map(round), ...EASE })),
});

/**
 * Lets builders take fixed and animated values alike: whatever already has a `k` passes through,
 * and anything else is wrapped as a constant. A plain object with a `k` of its own would therefore
 * be mistaken for a finished property.
 */
const property = (value: unknown) =>
  typeof value === 'object' && value !== null && 'k' in value ? value : { a: 0, k: value };

export const both = (percent: number): Point => [percent, percent];

export interface Transform {
  at?: Value<Point>;
  /**
   * The point of the content that lands on `at`, and about which it scales and turns.
   */
  anchor?: Point;
  /** The scale in percent, like `opacity`. */
  scale?: Value<Point>;
  rotation?: Value<number>;
  opacity?: Value<number>;
}

/**
 * Writes all five properties, filling in the neutral value for those left out. The `??` keeps an
 * explicit 0, so an opacity of 0 stays hidden.
 */
const transformOf = ({ at = [0, 0], anchor = [0, 0], scale = both(100), ...rest }: Transform) => ({
  p: property(at),
  a: property(anchor),
  s: property(scale),
  r: property(rest.rotation ?? 0),
  o: property(rest.opacity ?? 100),
});

/**
 * Needs a hash and six digits: '#ff74b8' becomes [1, 0.45, 0.72, 1]. With a short form such as
 * '#fff' the last slice is empty and gives NaN. The alpha is fixed at 1; transparency comes from a
 * transform.
 */
const colorOf = (hex: string) =>
  property([...[1, 3, 5].map((at) => round(Number.parseInt(hex.slice(at, at + 2), 16) / 255)), 1]);

/**
 * The transform has to be the last item of a group, so it is added after the reversal.
 * `toReversed` copies, which leaves shared lists such as a topping untouched.
 */
export const group = (shapes: Shape[], transform: Transform = {}): Shape => ({
  ty: 'gr',
  it: [...shapes.toReversed(), { ty: 'tr', ...transformOf(transform) }],
});

/**
 * The paint stands before the outline because `group` reverses the list, and Lottie paints the
 * shapes that come before a fill.
 */
export const fill = (color: string, outline: Shape, transform?: Transform): Shape =>
  group([{ ty: 'fl', c: colorOf(color), o: property(100), r: 1 }, outline], transform);

export const stroke = (color: string, width: number, outline: Shape, transform?: Transform): Shape =>
  group(
    [{ ty: 'st', c: colorOf(color), o: property(100), w: property(width), lc: 2, lj: 2 }, outline],
    transform,
  );

/**
 * The size may be animated, but it grows from the centre on both sides. To hold one edge still,
 * the position has to move along with it.
 */
export const rectangle = (center: Point, size: Value<Point>, radius = 0): Shape => ({
  ty: 'rc',
  d: 1,
  p: property(center),
  s: property(size),
  r: property(radius),
});

export const ellipse = (center: Point, size: Point): Shape => ({
  ty: 'el',
  d: 1,
  p: property(center),
  s: property(size),
});

/** A point of a path, with the tangents that lead into it and out of it. */
export type Vertex = [x: number, y: number, into?: Point, out?: Point];

/**
 * Tangents stay relative to their vertex, and a missing one becomes [0, 0], which gives a straight
 * edge on that side.
 */
const bezierOf = (vertices: Vertex[], isClosed: boolean) =>
  property({
    c: isClosed,
    v: vertices.map(([x, y]) => [round(x), round(y)]),
    i: vertices.map(([, , into = [0, 0]]) => into),
    o: vertices.map(([, , , out = [0, 0]]) => out),
  });

export const path = (...vertices: Vertex[]): Shape => ({ ty: 'sh', ks: bezierOf(vertices, true) });
export const line = (...vertices: Vertex[]): Shape => ({ ty: 'sh', ks: bezierOf(vertices, false) });

export const star = (points: number, outer: number, inner: number): Shape =>
  path(
    ...Array.from({ length: 2 * points }, (_, index): Vertex => {
      // Even steps lie on the outer radius and odd ones on the inner, starting straight up. With 5
      // points there are 10 vertices, 36 degrees apart.
      const [angle, radius] = [(index * Math.PI) / points, index % 2 ? inner : outer];
      return [Math.sin(angle) * radius, -Math.cos(angle) * radius];
    }),
  );

export const shapeLayer = (name: string, shapes: Shape[], transform: Transform = {}): Layer => ({
  ty: 4,
  nm: name,
  ks: transformOf(transform),
  shapes: shapes.toReversed(),
});

/** An image asset. `p` is a data URI, or the name by which the app puts a picture in. */
export interface Image {
  /**
   * Layers refer to the picture by this id, so it must be unique within one animation.
   */
  id: string;
  p: string;
  w: number;
  h: number;
}

/** Shows an image, placed by its centre. */
export const imageLayer = (image: Image, transform: Transform): Layer => ({
  ty: 2,
  nm: image.id,
  refId: image.id,
  ks: transformOf({ anchor: [image.w / 2, image.h / 2], ...transform }),
});

/** Cuts a square image layer of this side to a circle. */
export function withCircularMask(layer: Layer, side: number): Layer {
  const radius = side / 2;
  // The tangent length with which four curves come very close to a circle. For a side of 161 the
  // radius is 80.5 and the pull 44.46.
  const pull = round(radius * 0.5523);
  const circle: Vertex[] = [
    [radius, 0, [-pull, 0], [pull, 0]],
    [side, radius, [0, -pull], [0, pull]],
    [radius, side, [pull, 0], [-pull, 0]],
    [0, radius, [0, pull], [0, -pull]],
  ];
  // The mask is measured in the picture's own pixels, before the layer's scale, so `side` is the
  // unscaled width.
  const mask = { nm: 'Mask 1', mode: 'a', inv: false, o: property(100), x: property(0) };
  return { ...layer, hasMask: true, masksProperties: [{ ...mask, pt: bezierOf(circle, true) }] };
}

interface Scene {
  name: string;
  size: Point;
  frames: number;
  images?: Image[];
  layers: Layer[];
}

/**
 * Reverses the layers into the format's front-to-back order and numbers them from 1, so the front
 * layer gets 1. Each one lasts the whole animation. An image counts as embedded (`e` is 1) only
 * when its `p` is a data URI; otherwise `p` stays a name for the app to fill.
 */
export const animation = ({ name, size: [w, h], frames, images = [], layers }: Scene) => ({
  v: '5.7.0',
  nm: name,
  fr: FRAME_RATE,
  ip: 0,
  op: frames,
  w,
  h,
  assets: images.map((image) => ({ ...image, u: '', e: Number(image.p.startsWith('data:')) })),
  layers: layers.toReversed().map((layer, index) => ({ ...layer, ind: index + 1, ip: 0, op: frames, st: 0 })),
});
