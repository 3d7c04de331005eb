import { isRecord } from '#app/platform';
import { registerPlugin } from './plugin-runtime';

/** The DOM event that the app injects to send {eventName, data} to the page. */
const APP_EVENT = 'portal-bridge';

/** Named events between the page and the app. Outside the app nothing is sent and nothing arrives. */
export const PortalBridgePlugin = registerPlugin('PortalBridge', {
  async addListener(eventName: string, callback: (...args: unknown[]) => void): Promise<{ remove(): void }> {
    const listener = (event: Event) => {
      const { detail } = event as CustomEvent<unknown>;
      if (isRecord(detail) && detail.eventName === eventName) callback(detail.data);
    };
    addEventListener(APP_EVENT, listener);
    return { remove: () => removeEventListener(APP_EVENT, listener) };
  },

  dispatchEvent({ eventName, data = {} }: { eventName: string; data?: object }): void {
    window.ReactNativeWebView?.postMessage(JSON.stringify({ eventName, data }));
  },
});
