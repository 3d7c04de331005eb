import { useEffect, useState } from 'react';
import type { WebViewError, WebViewMessage, WebViewNavigationRequest } from '#app/host/web-view';
import { clock, endpoints, useLatestRef } from '#app/platform';
import { isOpenableClickThroughUrl } from '../requests';
import {
  type CreativeClickOutcome,
  type CreativeNavigation,
  parseCreativeClickOutcome,
  parseCreativeNavigation,
  TRIGGER_CREATIVE_CLICK_JS,
} from './scripts';

const CLICK_WINDOW_MS = 1500;

interface CreativeCallbacks {
  onError?(description: string): void;
  /**
   * Opens the URL outside the creative; the ad's own if the creative has named none. Called at most once per
   * `triggerClickThrough`.
   */
  onClickThrough?(url: string | undefined): void;
  onClickOutcome?(outcome: CreativeClickOutcome): void;
}

function isOwnDocument(url: string): boolean {
  const base = endpoints().adCreatives;
  return url === '' || /^(about|data):/.test(url) || url === base || url.startsWith(`${base}/`);
}

function describe(error: WebViewError): string {
  switch (error.kind) {
    case 'load':
      return `creative load error: ${error.description}`;
    case 'http':
      return `creative http error: ${error.statusCode}`;
    case 'render-process-gone':
      return `render process gone${error.didCrash ? ' (crashed)' : ''}`;
    case 'content-process-terminated':
      return 'content process terminated';
  }
}

/** A timer of the click window's length, which starts over on every `restart`. */
function createClickTimer(onEnd?: () => void) {
  let cancel: (() => void) | undefined;
  function stop(): void {
    cancel?.();
    cancel = undefined;
  }
  function restart(): void {
    stop();
    const timer = clock().setTimeout(() => {
      stop();
      onEnd?.();
    }, CLICK_WINDOW_MS);
    cancel = () => clock().clearTimeout(timer);
  }
  return { restart, stop, isRunning: () => cancel !== undefined };
}

function createGuard(getCallbacks: () => CreativeCallbacks) {
  let pendingOutcomes = 0;
  const clickWindow = createClickTimer();
  const outcomeTimer = createClickTimer(() => {
    for (; pendingOutcomes > 0; pendingOutcomes--) getCallbacks().onClickOutcome?.('noResult');
  });

  function clickThrough(url: string | undefined): void {
    if (!clickWindow.isRunning()) return;
    clickWindow.stop();
    if (url === undefined || isOpenableClickThroughUrl(url)) getCallbacks().onClickThrough?.(url);
  }

  function onOpenWindow(url: string): void {
    if (isOpenableClickThroughUrl(url)) clickThrough(url);
  }

  function onNavigation({ url, hasLeft }: CreativeNavigation): void {
    if (url === undefined) clickThrough(url);
    else onOpenWindow(url);
    if (hasLeft) getCallbacks().onError?.('creative navigated away');
  }

  return {
    onShouldStartLoad({ url, isTopFrame }: WebViewNavigationRequest): boolean {
      if (isOwnDocument(url)) return true;
      if (isTopFrame === false) return /^https?:\/\//i.test(url);
      clickThrough(url);
      return false;
    },
    onOpenWindow,
    onError: (error: WebViewError) => getCallbacks().onError?.(describe(error)),
    onMessage({ data }: WebViewMessage): void {
      const navigation = parseCreativeNavigation(data);
      if (navigation) onNavigation(navigation);
      const outcome = pendingOutcomes > 0 && parseCreativeClickOutcome(data);
      if (!outcome) return;
      if (--pendingOutcomes === 0) outcomeTimer.stop();
      getCallbacks().onClickOutcome?.(outcome);
    },
    triggerClickThrough(inject: (script: string) => void): void {
      if (getCallbacks().onClickOutcome) {
        pendingOutcomes++;
        outcomeTimer.restart();
      }
      clickWindow.restart();
      inject(TRIGGER_CREATIVE_CLICK_JS);
    },
    stop(): void {
      clickWindow.stop();
      outcomeTimer.stop();
    },
  };
}

/** Locks down a creative's web view: it can't navigate, and opens a URL only just after the app clicked it. */
export function useCreativeWebViewHardening(callbacks: CreativeCallbacks) {
  const latest = useLatestRef(callbacks);
  const [guard] = useState(() => createGuard(() => latest.current));
  useEffect(() => guard.stop, [guard]);
  return {
    webViewProps: {
      onShouldStartLoad: guard.onShouldStartLoad,
      onError: guard.onError,
      onMessage: guard.onMessage,
    },
    onOpenWindow: guard.onOpenWindow,
    triggerClickThrough: guard.triggerClickThrough,
  };
}
