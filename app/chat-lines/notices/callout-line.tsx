import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { spendInlineCalloutCta, useInlineCalloutCtaConsumed } from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCallout } from '#app/chat';
import { Button, CoreImage, CoreText } from '#app/components';
import type { LineRenderers } from '../line-renderers';
import { CalloutRenderersContext, CalloutReopenContext } from '../settings/callouts';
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
  const isSpent = useInlineCalloutCtaConsumed(reopenCalloutId);
  const act = () => {
    if (ctaUrl) runEchoAction(event);
    else if (reopenCalloutId) spendInlineCalloutCta(reopen, reopenCalloutId);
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
          <Button size="small" variant="secondary" onPress={act} testID="chat-callout-line-action">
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
