import { pageLogger, type ScrollableEvent, type VisibilityReceiver } from '#web/platform';

const reportFailure = (error: unknown) => pageLogger.errorAndReport(error, 'A visibility check failed');

/** The receivers of one scrollable area. Every check waits for the next frame, and is dropped if the area is gone. */
export function createVisibilityChecks(getElement: () => HTMLElement | null) {
  const receivers: VisibilityReceiver[] = [];
  const examined = new WeakSet<VisibilityReceiver>();

  function onNextFrame(check: (element: HTMLElement) => void) {
    requestAnimationFrame(() => {
      const element = getElement();
      if (element) check(element);
    });
  }

  /** Reports a receiver that throws or rejects, so that the others are still checked. */
  function examine(receiver: VisibilityReceiver, areaRect: DOMRect, event?: ScrollableEvent) {
    examined.add(receiver);
    try {
      const result = receiver.checkVisible(areaRect, event);
      if (result instanceof Promise) result.catch(reportFailure);
    } catch (error) {
      reportFailure(error);
    }
  }

  return {
    /** Also schedules the receiver's first check. Returns the function that removes it. */
    add(receiver: VisibilityReceiver) {
      receivers.push(receiver);
      onNextFrame((element) => {
        if (!examined.has(receiver)) examine(receiver, element.getBoundingClientRect());
      });
      return () => {
        const index = receivers.indexOf(receiver);
        if (index >= 0) receivers.splice(index, 1);
      };
    },
    checkOne(receiver: VisibilityReceiver) {
      onNextFrame((element) => examine(receiver, element.getBoundingClientRect()));
    },
    checkAll(cause: Omit<ScrollableEvent, 'offset'>) {
      if (receivers.length === 0) return;
      onNextFrame((element) => {
        const areaRect = element.getBoundingClientRect();
        const event = { ...cause, offset: element.scrollTop };
        for (const receiver of [...receivers]) examine(receiver, areaRect, event);
      });
    },
  };
}
