import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { InlinePrivateCalloutLine as InlineCallout } from '#app/chat';
import { Button, CoreImage, CoreText } from '#app/components';
import type { LineRenderers } from '../line-renderers';
import { openChatLink } from '../parts/link';
import { CalloutRenderersContext, CalloutReopenContext } from '../settings/callouts';
import { useChatLineHost } from '../settings/host-context';
import { SystemLine } from '../shells/system-line';

const styles = StyleSheet.create({
  icon: { width: 24, height: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});

/** A private callout's echo in the viewer's own chat. */
export function InlinePrivateCalloutLine({ event }: { event: InlineCallout }) {
  const { title, iconUrl, cta, ctaUrl, reopenCalloutId, ctaChatMessage, ctaModalId } = event;
  const { reopen, shareFromEcho, runEchoAction } = useContext(CalloutReopenContext);
  const { openURL } = useChatLineHost();
  const [isSpent, setSpent] = useState(false);
  const act = () => {
    if (ctaUrl) openChatLink(ctaUrl, openURL);
    else if (reopenCalloutId) setSpent(reopen(reopenCalloutId));
    else if (ctaChatMessage) shareFromEcho(event);
    else runEchoAction(event);
  };
  const hasAction = Boolean(ctaUrl || reopenCalloutId || ctaChatMessage || ctaModalId);
  return (
    <SystemLine
      icon={iconUrl ? <CoreImage src={iconUrl} alt="" resizeMode="contain" style={styles.icon} /> : undefined}
      iconAlign="center"
      iconGap={8}
      testID="chat-inlineprivatecallout-line"
    >
      <View style={styles.row}>
        <View style={styles.text}>
          <CoreText>{title}</CoreText>
        </View>
        {cta && hasAction && !isSpent && (
          <Button size="small" variant="secondary" onPress={act}>
            {cta}
          </Button>
        )}
      </View>
    </SystemLine>
  );
}

/** Renders a callout line, with the surface's own renderer if it has one. */
export function InlineCalloutLineSlot({ line }: { line: InlineCallout }) {
  const own = useContext(CalloutRenderersContext).inlineLine?.(line);
  return own === undefined ? <InlinePrivateCalloutLine event={line} /> : own;
}

export const calloutLines = {
  inlineprivatecallout: (line) => <InlineCalloutLineSlot line={line} />,
} satisfies LineRenderers;
