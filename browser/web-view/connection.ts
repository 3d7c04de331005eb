import { type HostWebViewProps, originOf } from '#app/host/web-view';

/** What the prelude (`service/domains/web-view/prelude.js`) posts from inside the iframe. */
type PreludeMessage =
  | { type: 'greeting'; status: number }
  | { type: 'message'; data: string }
  | { type: 'navigate'; id: number; target: string; navigationType: string }
  | { type: 'open-window'; target: string }
  | { type: 'left' }
  | { type: 'back' };

export interface FrameConnection {
  inject(script: string): void;
  close(): void;
}

const FRAME_NAME = 'web-view:';
const PRELUDE_PATH = '/web-view/prelude.js';
/**
 * Outside pages get an origin of their own, which has no cookies or storage. Ours share the app's. Otherwise they may do
 * what a phone's web view allows: what a page must not do there has to be kept from it by the app, and shows here if not.
 */
const SANDBOX = 'allow-scripts allow-forms allow-modals allow-downloads';
const DEVICES = 'camera *; microphone *; geolocation *';
/** A sandboxed document runs in another process, so its greeting can arrive after its load event. */
const GREETING_GRACE_MS = 300;
/** A document whose connection was cut never fires its load event. It has failed after this long without a greeting. */
const SILENCE_LIMIT_SECONDS = 3;

function documentOf(html: string, baseUrl: string): string {
  const base = Object.assign(document.createElement('base'), { href: baseUrl });
  return `<!doctype html><script src="${location.origin}${PRELUDE_PATH}"></script>${base.outerHTML}${html}`;
}

function createFrame(getProps: () => HostWebViewProps, isIsolated: boolean): HTMLIFrameElement {
  const { source, accessibilityLabel, injectedJavaScriptBeforeContentLoaded: script = '' } = getProps();
  const frame = document.createElement('iframe');
  frame.title = accessibilityLabel ?? 'Web page';
  frame.style.cssText = 'display:block;width:100%;height:100%;border:0';
  if (isIsolated) {
    frame.setAttribute('sandbox', SANDBOX);
    frame.allow = DEVICES;
  }
  // Any document can read the name, so only isolated ones get their script that way: theirs holds no identity.
  frame.name = isIsolated ? FRAME_NAME + script : FRAME_NAME;
  Object.assign(frame, { getInjectedScript: () => getProps().injectedJavaScriptBeforeContentLoaded });
  if ('html' in source) frame.srcdoc = documentOf(source.html, source.baseUrl);
  else frame.src = source.uri;
  return frame;
}

/** Loads the source into a new iframe in `container`, and turns what its prelude posts into the view's events. */
export function connectFrame(container: HTMLElement, getProps: () => HostWebViewProps): FrameConnection {
  const { source, trust } = getProps();
  const isIsolated = trust === 'outside';
  const frame = createFrame(getProps, isIsolated);
  let url = 'html' in source ? source.baseUrl : source.uri;
  let hasGreeted = false;
  let graceTimer: number | undefined;
  /** The message port to an isolated document. Only a document that the view was asked to load may open one. */
  let port: MessagePort | undefined;
  let expectsDocument = true;

  let silentSeconds = 0;
  const watchdog = setInterval(() => {
    const page = frame.contentDocument;
    // A document that is still fetching its prelude is slow, not cut.
    if (!page || page.URL === 'about:blank' || page.querySelector(`script[src="${PRELUDE_PATH}"]`)) return;
    if (++silentSeconds === SILENCE_LIMIT_SECONDS) endLoad();
  }, 1000);

  function send(message: object, targetOrigin = originOf(url)): void {
    if (isIsolated) port?.postMessage(message);
    else frame.contentWindow?.postMessage({ webView: message }, targetOrigin);
  }

  function endLoad(): void {
    clearInterval(watchdog);
    clearTimeout(graceTimer);
    graceTimer = undefined;
    // An iframe reports no errors: a document without the prelude is the browser's or a server's error page.
    if (!hasGreeted) getProps().onError?.({ kind: 'load', url, description: 'The page did not answer' });
    hasGreeted = false;
    getProps().onLoadEnd?.();
  }

  function onPreludeMessage(message: PreludeMessage, sender: string): void {
    const props = getProps();
    switch (message.type) {
      case 'greeting':
        hasGreeted = true;
        clearInterval(watchdog);
        if (message.status >= 400) props.onError?.({ kind: 'http', url, statusCode: message.status });
        if (graceTimer !== undefined) endLoad();
        return;
      case 'message':
        props.onMessage?.({ data: message.data, url: sender });
        return;
      case 'navigate': {
        const { id, target, navigationType } = message;
        if (props.onShouldStartLoad?.({ url: target, navigationType, isTopFrame: true }) === false) return;
        url = target;
        props.onLoadStart?.();
        expectsDocument = true;
        // Only a greeting of the next document shows that it has loaded, not one of the inline HTML before it.
        if ('html' in source) hasGreeted = false;
        send({ type: 'proceed', id }, '*');
        return;
      }
      case 'open-window':
        props.onOpenWindow?.(message.target);
        return;
      case 'left':
        props.onError?.({ kind: 'load', url, description: 'The page navigated away' });
        return;
      case 'back':
        // Escape is the browser's back button, and key events don't leave an iframe.
        dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
    }
  }

  function onWindowMessage(event: MessageEvent): void {
    if (event.source !== frame.contentWindow || !event.data?.webView) return;
    const message: PreludeMessage = event.data.webView;
    if (!isIsolated) {
      // The browser sets the event's origin, so a page can't fake its address.
      onPreludeMessage(message, event.origin === originOf(url) ? url : event.origin);
    } else if (message.type === 'greeting' && expectsDocument) {
      expectsDocument = false;
      const sender = url;
      port?.close();
      [port] = event.ports;
      if (port) port.onmessage = ({ data }) => onPreludeMessage(data, sender);
      onPreludeMessage(message, sender);
    }
  }

  frame.addEventListener('load', () => {
    if (hasGreeted) endLoad();
    else graceTimer = window.setTimeout(endLoad, GREETING_GRACE_MS);
  });
  addEventListener('message', onWindowMessage);
  container.append(frame);
  getProps().onLoadStart?.();

  return {
    inject: (script) => send({ type: 'run', script }),
    close() {
      clearInterval(watchdog);
      clearTimeout(graceTimer);
      removeEventListener('message', onWindowMessage);
      port?.close();
      frame.remove();
    },
  };
}
