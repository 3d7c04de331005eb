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

/**
 * Makes `onLayout` cheap. react-native-web sums the offsets of all of a view's ancestors, twice, which costs more than
 * rendering a chat row deep in the theatre. The frame stays the same; the page position includes transforms, as on a
 * phone.
 */
export function installDirectMeasure() {
  const { measure } = UIManager;
  UIManager.measure = (node, callback) => {
    if (isUnchangedOnPhone(node)) return;
    if (node) lastSizes.set(node, sizeOf(node));
    const parent = node?.offsetParent;
    if (!parent || parent !== node.parentNode) return measure(node, callback);
    setTimeout(() => {
      if (!node.isConnected) return;
      const x = node.offsetLeft + parent.clientLeft - parent.scrollLeft;
      const y = node.offsetTop + parent.clientTop - parent.scrollTop;
      const page = node.getBoundingClientRect();
      callback(x, y, node.offsetWidth, node.offsetHeight, page.left, page.top);
    });
  };
}
