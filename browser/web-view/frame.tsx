import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { HostViewDispatch } from '#app/host';
import type { HostWebViewProps } from '#app/host/web-view';
import { useLatestRef } from '#app/platform';
import { connectFrame, type FrameConnection } from './connection';

const FILL = { position: 'absolute', inset: 0, width: '100%', height: '100%' } as const;

export function WebViewFrame({ ref, ...props }: HostWebViewProps & { ref?: Ref<HostViewDispatch> }) {
  const { trust, source, accessibilityLabel, style, testID } = props;
  const container = useRef<HTMLDivElement>(null);
  const connection = useRef<FrameConnection>(null);
  const latest = useLatestRef(props);

  useImperativeHandle(
    ref,
    () => ({ dispatch: (_command, [script]) => connection.current?.inject(String(script)) }),
    [],
  );

  const sourceKey = JSON.stringify([source, trust]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new iframe per source adds no history entry
  useLayoutEffect(() => {
    if (!container.current) return;
    const connected = connectFrame(container.current, () => latest.current);
    connection.current = connected;
    return connected.close;
  }, [sourceKey]);

  return (
    <View style={style} testID={testID} accessibilityLabel={accessibilityLabel} role="group">
      <div ref={container} style={FILL} />
    </View>
  );
}
