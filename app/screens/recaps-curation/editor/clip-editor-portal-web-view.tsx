import { useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, PageLoadFailure, spacing, useTheme } from '#app/components';
import { newUUIDv4 } from '#app/platform';
import { PortalCloseButton, PortalFrame } from '#app/portal/frame';
import { type PortalConfig, PortalWebView } from '#app/portal/kit';
import {
  buildClipEditorInjectedJS,
  buildClipEditorUrl,
  type ClipEditorOutcome,
  type ClipEditorPageState,
  parseClipEditorMessage,
} from './page';

const messages = defineMessages({
  close: { id: 'ClipEditorView.close', defaultMessage: 'Close clip editor' },
  loadFailed: { id: 'ClipEditorView.loadFailed', defaultMessage: "The clip editor didn't load" },
});

interface ClipEditorPortalWebViewProps extends Omit<ClipEditorPageState, 'sessionID'> {
  onRenderStart(slug: string): void;
  onClose(): void;
}

/** The site's clip editor for one clip, over the whole screen. */
export function ClipEditorPortalWebView({
  slug,
  broadcasterID,
  vodID,
  onRenderStart,
  onClose,
}: ClipEditorPortalWebViewProps) {
  const { formatMessage } = useIntl();
  const theme = useTheme().appearance;
  // Fixed at mount: a new URL would reload the page and lose the edit.
  const [uri] = useState(() => buildClipEditorUrl({ theme }));
  const [sessionID] = useState(newUUIDv4);
  const [hasFailed, setFailed] = useState(false);
  const config = useMemo<PortalConfig<ClipEditorOutcome>>(
    () => ({
      uri,
      buildInjectedJS: (identity) =>
        buildClipEditorInjectedJS(identity, { slug, broadcasterID, vodID, sessionID }),
      parseMessage: parseClipEditorMessage,
      identityMode: 'required',
      navPolicy: 'portal-default',
      loading: 'document-loaded',
      onDocumentFailureOutcome: () => ({ kind: 'load-failed' }),
      accessibilityMode: 'web-content',
      webviewTestID: 'clip-editor-webview',
      loadingTestID: 'clip-editor-loading',
    }),
    [uri, slug, broadcasterID, vodID, sessionID],
  );

  function onOutcome(outcome: ClipEditorOutcome): void {
    if (outcome.kind === 'render-start') onRenderStart(outcome.slug);
    else if (outcome.kind === 'close-portal') onClose();
    else setFailed(true);
  }

  return (
    <View style={StyleSheet.absoluteFill} testID="clip-editor">
      <PortalFrame isWindow={false}>
        {/* The app's own way out, for a page that hangs or fails. */}
        <View style={styles.bar}>
          <PortalCloseButton
            label={formatMessage(messages.close)}
            onPress={onClose}
            testID="clip-editor-close"
          />
        </View>
        <View style={styles.page}>
          {hasFailed ? (
            <PageLoadFailure
              text={formatMessage(messages.loadFailed)}
              onRetry={() => setFailed(false)}
              testID="clip-editor-error"
            />
          ) : (
            <PortalWebView config={config} onOutcome={onOutcome} />
          )}
        </View>
      </PortalFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { alignItems: 'flex-end', paddingHorizontal: spacing.s0100 },
  page: { flex: 1 },
});
