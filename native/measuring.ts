import { type HostInstance, I18nManager, Platform } from 'react-native';

type NativeElement = HTMLElement & Pick<HostInstance, 'measure' | 'measureInWindow'>;

const widthOf = (element: Element) => element.getBoundingClientRect().width;

/** How far to the right of its real place React Native measures a view. */
function errorOf(view: Element): number {
  let error = 0;
  // A window of its own is measured from that window's edge.
  for (let at = view.parentElement; at && at.tagName !== 'RN:ModalHostView'; at = at.parentElement) {
    const content = at.tagName === 'RN:ScrollView' && at.lastElementChild;
    if (content) error += widthOf(content) - widthOf(at) - 2 * at.scrollLeft;
  }
  return error;
}

/**
 * Corrects what React Native measures on an iPhone in right-to-left languages. There iOS counts a scroll view's offset from
 * the right, and React Native takes that for one from the left. So menus would open beside their buttons, and in a row or a
 * pager a press would end as soon as the finger moves: it seems to have left the button.
 */
export function correctMeasuring(): void {
  if (Platform.OS !== 'ios' || !I18nManager.isRTL) return;
  // React Native's own: the class of its views.
  const views = HTMLElement.prototype as NativeElement;
  const { measure, measureInWindow } = views;
  views.measure = function (this: NativeElement, onMeasured) {
    measure.call(this, (x, y, width, height, pageX, pageY) =>
      onMeasured(x, y, width, height, pageX - errorOf(this), pageY),
    );
  };
  views.measureInWindow = function (this: NativeElement, onMeasured) {
    measureInWindow.call(this, (x, y, width, height) => onMeasured(x - errorOf(this), y, width, height));
  };
}
