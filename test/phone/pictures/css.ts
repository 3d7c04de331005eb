import type { Props } from '../views/tree';

type Parts = Record<string, unknown>;

export const escapeText = (text: unknown): string =>
  String(text).replace(/[&<>"]/g, (letter) => `&#${letter.charCodeAt(0)};`);

const inPoints = (value: unknown) => (typeof value === 'number' ? `${value}px` : String(value));
export const kebabCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

/** React Native sends colours as ARGB numbers. */
export function cssColor(value: unknown): string {
  if (typeof value !== 'number') return 'transparent';
  const argb = (value >>> 0).toString(16).padStart(8, '0');
  return `#${argb.slice(2)}${argb.slice(0, 2)}`;
}

const UNITLESS = new Set(['fontWeight', 'opacity', 'zIndex']);

/** A `style` attribute's text. Numbers are points. */
export const toCss = (styles: Parts): string =>
  Object.entries(styles)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${kebabCase(name)}:${UNITLESS.has(name) ? value : inPoints(value)}`)
    .join(';');

const shadow = ({ offsetX, offsetY, blurRadius, standardDeviation, spreadDistance = '', color }: Parts) =>
  [offsetX, offsetY, blurRadius ?? standardDeviation ?? 0, spreadDistance, cssColor(color)]
    .map(inPoints)
    .join(' ');

/** One function of a transform or a filter, such as `{ scale: 2 }`. */
function cssFunction([name, value]: [string, unknown]): string {
  if (name === 'matrix') return `matrix3d(${value})`;
  if (name === 'dropShadow') return `drop-shadow(${shadow(value as Parts)})`;
  const hasLength = /^(translate|perspective|blur)/.test(name);
  return `${name}(${hasLength ? inPoints(value) : value})`;
}

const cssFunctions = (list: unknown): string | undefined =>
  Array.isArray(list) ? list.flatMap((part) => Object.entries(part).map(cssFunction)).join(' ') : undefined;

/** What applies to a view and its content as one. */
export function groupStyles({ transform, transformOrigin, filter, boxShadow, ...props }: Props): Parts {
  const shadows = Array.isArray(boxShadow) ? boxShadow : [];
  return {
    opacity: props.opacity,
    transform: cssFunctions(transform),
    transformOrigin: Array.isArray(transformOrigin) ? transformOrigin.map(inPoints).join(' ') : undefined,
    filter: cssFunctions(filter),
    boxShadow: shadows.map((one) => `${one.inset ? 'inset ' : ''}${shadow(one)}`).join() || undefined,
  };
}

const LOGICAL: Record<string, string> = {
  borderStartWidth: 'borderInlineStartWidth',
  borderEndWidth: 'borderInlineEndWidth',
  borderStartColor: 'borderInlineStartColor',
  borderEndColor: 'borderInlineEndColor',
  borderTopStartRadius: 'borderStartStartRadius',
  borderTopEndRadius: 'borderStartEndRadius',
  borderBottomStartRadius: 'borderEndStartRadius',
  borderBottomEndRadius: 'borderEndEndRadius',
};

/** The view's styles whose names match, by their names in CSS. */
export const stylesLike = (pattern: RegExp, props: Props): Parts =>
  Object.fromEntries(
    Object.entries(props)
      .filter(([name]) => pattern.test(name))
      .map(([name, value]) => [LOGICAL[name] ?? name, name.endsWith('Color') ? cssColor(value) : value]),
  );
