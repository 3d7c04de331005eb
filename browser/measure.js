import { UIManager } from 'react-native-web';

const lastSizes = new WeakMap();
const coveredViews = new WeakSet();

const sizeOf = ({ offsetWidth, offsetHeight }) => `${offsetWidth} ${offsetHeight}`;

/**
 * A browser takes the size of all views on a screen that another screen covers, and gives it back on return. On a phone
 * they keep it, so neither is a change of layout.
 */
function isUnchangedOnPhone(node) {
  const screen = node?.offsetWidth === 0 && node.closest('[data-screen]');
  if (screen && screen.getClientRects().length === 0) {
    coveredViews.add(node);
    return true;
  }
  return coveredViews.delete(node) && sizeOf(node) === lastSizes.get(node);
}

const frameOf = (node, parent) => {
  const page = node.getBoundingClientRect();
  return [
    node.offsetLeft + parent.clientLeft - parent.scrollLeft,
    node.offsetTop + parent.clientTop - parent.scrollTop,
    node.offsetWidth,
    node.offsetHeight,
    page.left,
    page.top,
  ];
};

let pending = [];

function measurePending() {
  const frames = pending
    .filter(({ node }) => node.isConnected)
    .map(({ node, parent, callback }) => ({ frame: frameOf(node, parent), callback }));
  pending = [];
  for (const { frame, callback } of frames) queueMicrotask(() => callback(...frame));
}

/**
 * Makes `onLayout` cheap. react-native-web sums the offsets of all of a view's ancestors, twice, which costs more than
 * rendering a chat row deep in the theatre. It also measures each view in a task of its own, so that what one callback
 * changes makes the browser lay out the page again for the next. Here one task measures all views first, and React
 * renders once for all callbacks. The frame stays the same; the page position includes transforms, as on a phone.
 */
export function installDirectMeasure() {
  const { measure } = UIManager;
  UIManager.measure = (node, callback) => {
    if (isUnchangedOnPhone(node)) return;
    if (node) lastSizes.set(node, sizeOf(node));
    const parent = node?.offsetParent;
    if (!parent || parent !== node.parentNode) return measure(node, callback);
    if (pending.length === 0) setTimeout(measurePending);
    pending.push({ node, parent, callback });
  };
}
