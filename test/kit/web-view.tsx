import { act, waitFor } from '@testing-library/react';
import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { type HostViewDispatch, type HostViewImplementation, registerHostView } from '#app/host';
import { type HostWebViewProps, WEB_VIEW } from '#app/host/web-view';
import { useLatestRef } from '#app/platform';

export interface FakePage {
  readonly props: HostWebViewProps;
  readonly url: string;
  /** The scripts of `injectJavaScript`. */
  injected: string[];
  isOpen: boolean;
  /** Sends a bridge message, by default from the page's own address. */
  post(eventName: string, data?: object, from?: string): void;
}

/** Plays the web view without loading anything. `pages` holds every view that was mounted, in order. */
export function installFakeWebView() {
  const pages: FakePage[] = [];

  function FakeWebView({ ref, ...props }: HostWebViewProps & { ref?: Ref<HostViewDispatch> }) {
    const latest = useLatestRef(props);
    const [page] = useState<FakePage>(() => ({
      get props() {
        return latest.current;
      },
      get url() {
        const { source } = latest.current;
        return 'uri' in source ? source.uri : source.baseUrl;
      },
      injected: [],
      isOpen: true,
      post(eventName, data, from) {
        act(() =>
          this.props.onMessage?.({ data: JSON.stringify({ eventName, data }), url: from ?? this.url }),
        );
      },
    }));
    useImperativeHandle(ref, () => ({
      dispatch: (_command, [script]) => void page.injected.push(String(script)),
    }));
    useEffect(() => {
      pages.push(page);
      return () => {
        page.isOpen = false;
      };
    }, [page]);
    return <View testID={props.testID} />;
  }
  registerHostView(WEB_VIEW, FakeWebView as unknown as HostViewImplementation);

  /** Waits for an open page whose address contains the text. */
  const findPage = (text = '') =>
    waitFor(
      () => {
        const page = pages.find(({ isOpen, url }) => isOpen && url.includes(text));
        if (!page) throw new Error(`No open page at "${text}"`);
        return page;
      },
      // A flow's code is loaded, and in a test also compiled, when it first opens.
      { timeout: 10_000 },
    );
  return { pages, findPage };
}
