import type {
  CSSProperties,
  KeyboardEvent,
  MouseEvent,
  PointerEvent,
  SyntheticEvent,
  TouchEvent,
} from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import type { AnchorRef } from '#app/components';
import { clock, createRepeat, isRightToLeft, type Repeat, type TimerHandle } from '#app/platform';
import type { BoxProps, InlineBoxProps, InlineImageProps, InlineTextProps, LineTextProps } from './elements';

interface Look {
  className?: string;
  style?: CSSProperties;
}

/** react-native-web's style resolver, called as its own components call it. */
const resolve = StyleSheet as unknown as (
  styles: readonly unknown[],
  options: { writingDirection: 'ltr' | 'rtl' },
) => [className: string, style?: CSSProperties];

function lookOf(...styles: unknown[]): Look {
  const [className, style] = resolve(styles, { writingDirection: isRightToLeft() ? 'rtl' : 'ltr' });
  return { className, style };
}

/** Caches resolved styles by object identity: they are the same in every line. */
function createLookCache(...under: unknown[]): (style: object) => Look {
  const looks = new WeakMap<object, Look>();
  return (style) => {
    let look = looks.get(style);
    if (!look) {
      look = lookOf(...under, style);
      looks.set(style, look);
    }
    return look;
  };
}

const base = StyleSheet.create({
  // The "$raw" suffix gives these styles the lowest precedence.
  box$raw: {
    boxSizing: 'border-box',
    display: 'flex',
    flexDirection: 'column',
    flexShrink: 0,
    minWidth: 0,
    position: 'relative',
    // Styles that set only a border's width still get a solid border.
    border: '0 solid black',
  } as ViewStyle,
  // Preserve runs of spaces, which browsers collapse by default.
  text$raw: { whiteSpace: 'pre-wrap', wordWrap: 'break-word' } as object,
  inline: { display: 'inline-flex' } as object,
  pressable: { cursor: 'pointer' },
});
const runLook = createLookCache();
const paragraphLook = createLookCache(base.text$raw);
const PRESSABLE = lookOf(base.pressable);
const PLAIN_BOX = lookOf(base.box$raw);

const LONG_PRESS_MS = 500;
const TOLERANCE = 10;

/** The long press in progress. Only one can be active at a time. */
let hold: { timer: TimerHandle; x: number; y: number; isOver: boolean } | undefined;

function endHold(): void {
  if (hold) clock().clearTimeout(hold.timer);
}

function endMovedHold({ clientX, clientY }: PointerEvent): void {
  if (hold && Math.hypot(clientX - hold.x, clientY - hold.y) > TOLERANCE) endHold();
}

const anchorOf = (element: Element): AnchorRef => ({
  current: {
    measureInWindow(callback) {
      const { x, y, width, height } = element.getBoundingClientRect();
      callback(x, y, width, height);
    },
  },
});

function longPress(onLongPress: (anchorRef: AnchorRef) => void) {
  return {
    onPointerDown({ clientX: x, clientY: y, currentTarget }: PointerEvent) {
      endHold();
      const own = { x, y, isOver: false, timer: null as TimerHandle };
      own.timer = clock().setTimeout(() => {
        own.isOver = true;
        onLongPress(anchorOf(currentTarget));
      }, LONG_PRESS_MS);
      hold = own;
      // Listen on the window: the row may have moved away by the time the pointer is released.
      window.addEventListener('pointerup', endHold, { once: true });
    },
    onPointerMove: endMovedHold,
    // New lines can scroll the pressed one out from under the mouse.
    onPointerLeave: endMovedHold,
    onPointerCancel: endHold,
    // A long press would also open the browser's context menu.
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
    // Releasing a long press must not click the element under the finger, or the menu that just opened.
    onTouchEnd(event: TouchEvent) {
      if (hold?.isOver) event.preventDefault();
    },
    onClickCapture(event: MouseEvent) {
      if (hold?.isOver) event.stopPropagation();
      hold = undefined;
    },
  };
}

/** An element's label for screen readers, with the role that an aria-label needs. */
const speechOf = (label: string | undefined, role: string) => label && { role, 'aria-label': label };

/** The handlers of an element that can be pressed. Pressing a part of a line doesn't also press the line. */
const pressing = (onPress: () => void) => ({
  onClick(event: MouseEvent) {
    event.stopPropagation();
    onPress();
  },
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
    // Otherwise the key also presses whatever has just opened and taken the focus.
    event.preventDefault();
    onPress();
  },
});

/** A press on a line itself. No button may hold others, as a message does, so the line stays a group. */
const linePress = (onPress: () => void) => ({ role: 'group', tabIndex: 0, ...pressing(onPress) });

export function Box({ children, style, onPress, onLongPress, speech, testID }: BoxProps) {
  return (
    <div
      {...(style ? lookOf(base.box$raw, style) : PLAIN_BOX)}
      {...(onPress && linePress(onPress))}
      {...(onLongPress && longPress(onLongPress))}
      {...speechOf(speech?.accessibilityLabel, 'group')}
      data-testid={testID}
    >
      {children}
    </div>
  );
}

const ONE_LINE: CSSProperties = { overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' };
const manyLines = (count: number): CSSProperties => ({
  display: '-webkit-box',
  overflow: 'clip',
  WebkitBoxOrient: 'vertical',
  WebkitLineClamp: count,
});

export function LineText({ children, style, numberOfLines, onPress, onLongPress, testID }: LineTextProps) {
  const clamp = numberOfLines && { style: numberOfLines === 1 ? ONE_LINE : manyLines(numberOfLines) };
  return (
    <div
      {...paragraphLook(style)}
      {...clamp}
      {...(onPress && linePress(onPress))}
      {...(onLongPress && longPress(onLongPress))}
      data-testid={testID}
    >
      {children}
    </div>
  );
}

export function InlineText({
  children,
  style,
  onPress,
  accessibilityRole = onPress && 'button',
  isLeftToRight,
  accessibilityLabel,
  numberOfLines,
  testID,
}: InlineTextProps) {
  const look = style && runLook(style);
  const press = onPress && {
    className: `${look?.className ?? ''} ${PRESSABLE.className}`,
    tabIndex: accessibilityRole === 'none' ? undefined : 0,
    ...pressing(onPress),
  };
  return (
    <span
      {...look}
      {...press}
      {...(numberOfLines === 1 && { style: ONE_LINE })}
      dir={isLeftToRight ? 'ltr' : undefined}
      role={accessibilityRole}
      {...speechOf(accessibilityLabel, accessibilityRole ?? 'note')}
      data-testid={testID}
    >
      {children}
    </span>
  );
}

// Browsers centre inline images on the x-height. The margins only keep an image from increasing the line
// height.
const TEXT_HEIGHT = 18;
const LARGEST_IN_TEXT = 24;
const inText = (size: number) =>
  ({
    verticalAlign: 'middle',
    marginVertical: size > LARGEST_IN_TEXT ? 0 : Math.min(0, (TEXT_HEIGHT - size) / 2),
  }) as ViewStyle;

export function InlineBox({
  children,
  height,
  style,
  accessibilityLabel,
  isDecorative,
  testID,
}: InlineBoxProps) {
  return (
    <span
      {...lookOf(base.box$raw, base.inline, { height }, inText(height), style)}
      {...speechOf(accessibilityLabel, 'img')}
      aria-hidden={isDecorative}
      data-testid={testID}
    >
      {children}
    </span>
  );
}

/** Styles cached by size: there are few sizes and thousands of images. */
const pictures = new Map<number, Look>();

function pictureLook(size: number, gap: number): Look {
  const key = size * 100 + gap;
  let look = pictures.get(key);
  if (!look) {
    const picture = { width: size, height: size, marginEnd: gap, objectFit: 'contain', ...inText(size) };
    look = lookOf(StyleSheet.create({ picture: picture as ViewStyle }).picture);
    pictures.set(key, look);
  }
  return look;
}

/** The repeats of the images that have failed. Only these cost anything, which keeps lines cheap. */
const repeats = new WeakMap<HTMLImageElement, Repeat>();

function repeatFailed({ currentTarget: image }: SyntheticEvent<HTMLImageElement>): void {
  const repeat = repeats.get(image) ?? createRepeat({ canWait: true });
  repeats.set(image, repeat);
  const stop = repeat(() => {
    stop();
    // Setting the address loads the image again, also when it is the same.
    const hasFailed = image.complete && image.naturalWidth === 0;
    if (image.isConnected && hasFailed) image.src = image.getAttribute('src') ?? '';
  });
}

export function InlineImage({ src, alt, size, gap = 0, onPress, testID }: InlineImageProps) {
  const press = onPress && { role: 'button', tabIndex: 0, ...pressing(onPress) };
  return (
    <img
      {...pictureLook(size, gap)}
      {...press}
      src={src}
      alt={alt}
      onError={repeatFailed}
      data-testid={testID}
    />
  );
}
