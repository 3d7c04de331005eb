import type { NativeView, Props } from '../views/tree';
import { cssColor, escapeText, kebabCase } from './css';

/** The elements whose native names differ by more than the prefix. */
const TAGS: Record<string, string> = {
  Group: 'g',
  ClipPath: 'clipPath',
  LinearGradient: 'linearGradient',
  RadialGradient: 'radialGradient',
};

/** What the native side gets as the number of a keyword. */
const KEYWORDS: Record<string, string[]> = {
  fillRule: ['evenodd', 'nonzero'],
  strokeLinecap: ['butt', 'round', 'square'],
  strokeLinejoin: ['miter', 'round', 'bevel'],
  gradientUnits: ['objectBoundingBox', 'userSpaceOnUse'],
};

const SAME_NAMES = new Set(
  'cx cy d fx fy gradientUnits height opacity r rx ry width x x1 x2 y y1 y2'.split(' '),
);

function paint(brush: Props | number | undefined): string {
  if (typeof brush === 'number') return cssColor(brush);
  if (!brush) return 'none';
  if (brush.brushRef) return `url(#${brush.brushRef})`;
  return brush.type === 0 ? cssColor(brush.payload) : 'currentColor';
}

/** `propList` names the paint that an element sets. What else it has of that kind are defaults, and would hide inherited paint. */
function* attributesOf({ propList = [], ...props }: Props): Generator<[name: string, value: unknown]> {
  for (const prop of propList as string[]) {
    const value = props[prop];
    if (prop === 'fill' || prop === 'stroke') yield [prop, paint(value as Props)];
    else yield [kebabCase(prop), KEYWORDS[prop]?.[Number(value)] ?? value];
  }
  for (const [prop, value] of Object.entries(props)) {
    if (SAME_NAMES.has(prop)) yield [prop, KEYWORDS[prop]?.[Number(value)] ?? value];
  }
  if (props.name) yield ['id', props.name];
  if (props.mask) yield ['mask', `url(#${props.mask})`];
  if (props.clipPath) yield ['clip-path', `url(#${props.clipPath})`];
  if (props.matrix) yield ['transform', `matrix(${props.matrix})`];
  if (props.gradientTransform) yield ['gradientTransform', `matrix(${props.gradientTransform})`];
}

/** A gradient's stops come as one list: offset, colour, offset, colour … */
const stopsOf = (gradient: number[]): string =>
  gradient
    .map((offset, at) =>
      at % 2 ? '' : `<stop offset="${offset}" stop-color="${cssColor(gradient[at + 1])}"/>`,
    )
    .join('');

function elementOf(view: NativeView): string {
  const { name, props, children } = view;
  if (name.startsWith('RNSVGSvgView')) return svgOf(view);
  const native = name.replace('RNSVG', '');
  const tag = TAGS[native] ?? native.toLowerCase();
  const content = Array.isArray(props.gradient) ? stopsOf(props.gradient) : children.map(elementOf).join('');
  const attributes = [...attributesOf(props)].map(
    ([attribute, value]) => `${attribute}="${escapeText(value)}"`,
  );
  return `<${tag} ${attributes.join(' ')}>${content}</${tag}>`;
}

/** The picture of a native SVG view. */
export function svgOf({ props, children }: NativeView): string {
  const { minX, minY, vbWidth, vbHeight, align, meetOrSlice, color, tintColor } = props;
  const viewBox = vbWidth ? `viewBox="${[minX, minY, vbWidth, vbHeight].join(' ')}"` : '';
  const fit = meetOrSlice === 2 ? 'none' : `${align ?? 'xMidYMid'} ${meetOrSlice === 1 ? 'slice' : 'meet'}`;
  const content = children.map(elementOf).join('');
  return `<svg ${viewBox} preserveAspectRatio="${fit}" color="${cssColor(color ?? tintColor)}">${content}</svg>`;
}
