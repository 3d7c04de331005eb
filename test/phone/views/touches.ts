import type { NativeView, Point } from './tree';

const LEAF = /Text|Image/;

const contains = (view: NativeView, point: Point): boolean => {
  if (view.props.display === 'contents') return view.children.some((child) => contains(child, point));
  const { x, y, width, height } = view.boxInWindow;
  return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
};

const hasBackground = ({ props }: NativeView): boolean =>
  Boolean(props.backgroundColor) || Object.keys(props).some((name) => name.startsWith('border'));

/**
 * The gesture detectors that get a touch on Android. There, other than for a press, a view without a background lets it
 * through to whatever lies below.
 */
export function detectorsAt(view: NativeView, point: Point): NativeView[] {
  const detectors: NativeView[] = [];
  function reach(view: NativeView): boolean {
    const { display, pointerEvents, overflow, handlerTags } = view.props;
    const isHit = contains(view, point);
    if (display === 'none' || pointerEvents === 'none' || (overflow === 'hidden' && !isHit)) return false;
    const isLeaf = LEAF.test(view.name);
    const isTaken = !isLeaf && pointerEvents !== 'box-only' && view.children.toReversed().some(reach);
    if (isHit && handlerTags) detectors.push(view);
    if (pointerEvents === 'box-none') return isTaken;
    return isTaken || (isHit && (isLeaf || hasBackground(view) || Boolean(view.parent?.props.handlerTags)));
  }
  reach(view);
  return detectors;
}
