/*
 * Shows the echo of a private callout as a system line with an optional icon, the title and, while
 * it can still be used, a button. `useInlineCalloutCta` decides whether there is a button and what
 * it does, from the line's fields and the reopen context. The slot component comes first in the
 * path: it lets the surface draw the line itself and falls back to the standard one.
 */
import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { spendInlineCalloutCta, useInlineCalloutCtaConsumed } from '#app/callouts';
import type { InlinePrivateCalloutLine as InlineCallout } from '#app/chat';
import { Button, CoreImage, CoreText } from '#app/components';
import type { LineRenderers } from '../line-renderers';
import { SystemLine } from '../shells/system-line';
import { CalloutRenderersContext, CalloutReopenContext } from '../surroundings/callouts';

const styles = StyleSheet.create({
  icon: { width: 24, height: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});

/** The handler of an echo's button; undefined when the echo has no button, or it has been used up. */
export function useInlineCalloutCta(line: InlineCallout): (() => void) | undefined {
  const { cta, ctaUrl, reopenCalloutId, ctaChatMessage, ctaModalId } = line;
  const { reopen, shareFromEcho, runEchoAction } = useContext(CalloutReopenContext);
  // Must stay above the early return, since hooks have to run in the same order on each render.
  const isSpent = useInlineCalloutCtaConsumed(reopenCalloutId);
  if (!cta || isSpent) return undefined;
  // The first field that is set wins. A line with both `ctaUrl` and `reopenCalloutId` goes to
  // `runEchoAction`, not to `spendInlineCalloutCta`.
  if (ctaUrl) return () => runEchoAction(line);
  if (reopenCalloutId) return () => spendInlineCalloutCta(reopen, reopenCalloutId);
  if (ctaChatMessage) return () => shareFromEcho(line);
  // A label without any target gives undefined, so the button is left out.
  return ctaModalId ? () => runEchoAction(line) : undefined;
}

/** A private callout's echo in the viewer's own chat. */
export function InlinePrivateCalloutLine({ event }: { event: InlineCallout }) {
  const { title, iconUrl, cta } = event;
  const act = useInlineCalloutCta(event);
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
        {act && (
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
  // Undefined means that the surface has no renderer or leaves this line to the default. Null is a
  // real answer that hides the line, so `??` would not do here.
  const own = useContext(CalloutRenderersContext).inlineLine?.(line);
  return own === undefined ? <InlinePrivateCalloutLine event={line} /> : own;
}

export const calloutLines = {
  inlineprivatecallout: (line) => <InlineCalloutLineSlot line={line} />,
} satisfies LineRenderers;
