// Runs first in every page that the browser's web view (browser/web-view/) loads, and supplies what a phone's web view
// does from outside: the injected script, the message channel and the navigation hook.
(() => {
  const FRAME_NAME = 'web-view:';
  if (window.parent === window || !window.name.startsWith(FRAME_NAME)) return;
  const isSandboxed = window.origin === 'null';
  // Any site can frame a page of ours. Its scripts may run only in a sandboxed document, which can't use our origin.
  if (!isSandboxed && !window.frameElement) return;

  const app = window.parent;
  // A sandboxed document's messages have no origin to check, so it uses a port, which the next document can't inherit.
  const channel = isSandboxed ? new MessageChannel() : null;
  const post = (message) =>
    channel ? channel.port1.postMessage(message) : app.postMessage({ webView: message }, '*');

  function run(script) {
    try {
      // biome-ignore lint/security/noGlobalEval: running the app's script is this file's job
      window.eval(script);
    } catch (error) {
      console.error(error);
    }
  }

  // The app answers asynchronously, so a navigation is cancelled first and repeated once it is allowed.
  let asked = { id: 0, proceed() {} };
  let isProceeding = false;

  function ask(target, navigationType, proceed = () => location.replace(target)) {
    asked = { id: asked.id + 1, proceed };
    post({ type: 'navigate', id: asked.id, target, navigationType });
  }

  const resolve = (url) => new URL(url, document.baseURI).href;
  const withoutFragment = (url) => url.split('#')[0];

  window.open = (url = 'about:blank') => {
    post({ type: 'open-window', target: resolve(url) });
    return null;
  };

  // A listener added while the event is on its way down runs after all of the page's own.
  function onUnhandled(type, listener) {
    const last = (event) => event.defaultPrevented || listener(event);
    addEventListener(
      type,
      () => {
        removeEventListener(type, last);
        addEventListener(type, last);
      },
      true,
    );
  }

  onUnhandled('click', (event) => {
    const link = event.target.closest?.('a[href]');
    if (!link || link.protocol === 'javascript:') return;
    event.preventDefault();
    if (link.target === '_blank') window.open(link.href);
    else if (link.hash && withoutFragment(link.href) === withoutFragment(location.href))
      location.replace(link.href);
    else ask(link.href, 'click');
  });

  onUnhandled('submit', (event) => {
    const form = event.target;
    if (form.method === 'dialog') return;
    event.preventDefault();
    ask(form.action, 'formsubmit', () => form.submit());
  });

  onUnhandled('keydown', (event) => event.key === 'Escape' && post({ type: 'back' }));

  // Navigations by script. The browser doesn't announce those of a sandboxed document.
  window.navigation?.addEventListener('navigate', (event) => {
    if (isProceeding || event.destination.sameDocument || !event.cancelable) return;
    event.preventDefault();
    if (event.navigationType === 'reload') ask(location.href, 'reload', () => location.reload());
    else ask(event.destination.url, 'other');
  });

  // The app can't be asked before inline HTML navigates by script. Stop it, or report a failure if that came too late.
  if (location.href === 'about:srcdoc') {
    let mayLeave = false;
    addEventListener('beforeunload', () => {
      mayLeave = isProceeding;
      if (!mayLeave) setTimeout(() => window.stop());
    });
    addEventListener('pagehide', () => mayLeave || post({ type: 'left' }));
  }

  // An iframe shares the tab's history. The page keeps its entries in memory, so that "back" stays the app's.
  const replaceState = history.replaceState.bind(history);
  const entries = [];
  let current = 0;
  const remember = () => {
    entries[current] = { state: history.state, url: location.href };
  };
  history.pushState = (state, unused, url) => {
    remember();
    entries.length = ++current;
    replaceState(state, unused, url);
  };
  history.go = (delta = 0) => {
    const entry = entries[current + delta];
    if (!delta || !entry) return;
    remember();
    current += delta;
    replaceState(entry.state, '', entry.url);
    setTimeout(() => dispatchEvent(new PopStateEvent('popstate', { state: entry.state })));
  };
  history.back = () => history.go(-1);
  history.forward = () => history.go(1);

  function receive(message) {
    if (message.type === 'run') run(message.script);
    if (message.type === 'proceed' && message.id === asked.id) {
      isProceeding = true;
      asked.proceed();
      setTimeout(() => {
        isProceeding = false;
      });
    }
  }

  if (channel) channel.port1.onmessage = (event) => receive(event.data);
  addEventListener('message', (event) => {
    const message = event.source === app && event.data?.webView;
    if (!message) return;
    event.stopImmediatePropagation();
    receive(message);
  });

  window.ReactNativeWebView = { postMessage: (data) => post({ type: 'message', data: String(data) }) };
  const status = performance.getEntriesByType('navigation')[0]?.responseStatus ?? 200;
  app.postMessage({ webView: { type: 'greeting', status } }, '*', channel ? [channel.port2] : []);
  const start = () =>
    run(isSandboxed ? window.name.slice(FRAME_NAME.length) : window.frameElement.getInjectedScript());
  // Android runs the script only while the page's own are running. Tests set how long after.
  if (window.appScriptDelayMs) setTimeout(start, window.appScriptDelayMs);
  else start();
})();
