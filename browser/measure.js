import { UIManager } from 'react-native-web';

/**
 * Makes `onLayout` cheap. react-native-web sums the offsets of all of a view's ancestors, twice, which costs more than
 * rendering a chat row deep in the theatre. The frame stays the same; the page position includes transforms, as on a phone.
 */
export function installDirectMeasure() {
  const { measure } = UIManager;
  UIManager.measure = (node, callback) => {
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
