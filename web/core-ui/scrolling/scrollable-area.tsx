import { clsx } from 'clsx';
import {
  type CSSProperties,
  type ReactNode,
  type Ref,
  use,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  pickDataAttributes,
  ScrollableContext,
  type ScrollableContextValue,
  ScrollableEventType,
} from '#web/platform';
import type { DataAttributes } from '../theme';
import styles from './scrolling.module.css';
import { createVisibilityChecks } from './visibility-checks';

export interface ScrollableAreaHandle {
  readonly scrollContent: HTMLElement | null;
  scrollToBottom(): void;
  scrollToTop(): void;
}

export interface ScrollableAreaProps extends DataAttributes {
  className?: string;
  contentClassName?: string;
  suppressScrollX?: boolean;
  suppressScrollY?: boolean;
  scrollbarWidth?: CSSProperties['scrollbarWidth'];
  /** Keeps this area's receivers from hearing the enclosing area. */
  ignoreParentScrollEvents?: boolean;
  ref?: Ref<ScrollableAreaHandle>;
  children?: ReactNode;
}

function scrollTo(element: HTMLElement | null, top: number) {
  if (element) element.scrollTop = top;
}

/**
 * A scrolling block that tells the receivers inside it (`useImpression`, `ScrollableTrigger`) when they may have come
 * into view. Its height is the caller's to limit: by a class, or as the child of a flex column.
 */
export function ScrollableArea({ ref, ignoreParentScrollEvents, ...props }: ScrollableAreaProps) {
  const element = useRef<HTMLDivElement>(null);
  const parent = use(ScrollableContext);
  const [checks] = useState(() => createVisibilityChecks(() => element.current));

  const context = useMemo<ScrollableContextValue>(
    () => ({
      registerReceiver(receiver) {
        const leaveParent = ignoreParentScrollEvents ? undefined : parent.registerReceiver(receiver);
        const leave = checks.add(receiver);
        return () => {
          leave();
          leaveParent?.();
        };
      },
      requestVisibilityCheck: checks.checkOne,
      getScrollContent: () => element.current,
      scrollToTop: () => scrollTo(element.current, 0),
      yScrollTo: (y) => scrollTo(element.current, y),
    }),
    [checks, parent, ignoreParentScrollEvents],
  );

  useImperativeHandle(
    ref,
    () => ({
      get scrollContent() {
        return element.current;
      },
      scrollToBottom: () => scrollTo(element.current, element.current?.scrollHeight ?? 0),
      scrollToTop: () => scrollTo(element.current, 0),
    }),
    [],
  );

  useEffect(() => {
    const onResize = () => checks.checkAll({ type: ScrollableEventType.Resize });
    const observers = [window.ResizeObserver, window.IntersectionObserver]
      .filter(Boolean)
      .map((Observer) => new Observer(onResize));
    for (const observer of observers) observer.observe(element.current as HTMLElement);
    window.addEventListener('resize', onResize);
    return () => {
      for (const observer of observers) observer.disconnect();
      window.removeEventListener('resize', onResize);
    };
  }, [checks]);

  return (
    <div
      {...pickDataAttributes(props)}
      ref={element}
      className={clsx('scrollable-area', styles.area, props.className, props.contentClassName)}
      style={{
        overflowX: props.suppressScrollX ? 'hidden' : undefined,
        overflowY: props.suppressScrollY ? 'hidden' : undefined,
        scrollbarWidth: props.scrollbarWidth,
      }}
      onScroll={() => checks.checkAll({ type: ScrollableEventType.Scroll })}
      onWheel={({ nativeEvent }) =>
        checks.checkAll({ type: ScrollableEventType.Wheel, wheelEvent: nativeEvent })
      }
    >
      <ScrollableContext value={context}>{props.children}</ScrollableContext>
    </div>
  );
}
