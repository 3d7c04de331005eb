/*
 * Opens the playback issue sheet from a button. The visible flag lives here, and the snackbar
 * provider encloses the sheet, so a snackbar raised inside it finds its context.
 */
import { useState } from 'react';
import { Button, SnackbarProvider } from '#app/components';
import { ReportPlaybackIssueSheet } from '#app/portal/report/playback-issue';
import type { Specimens } from '../specimen';

function PlaybackIssue() {
  const [visible, setVisible] = useState(false);
  return (
    <SnackbarProvider>
      <Button onPress={() => setVisible(true)}>Report a playback issue</Button>
      <ReportPlaybackIssueSheet visible={visible} onClose={() => setVisible(false)} channelId="1" />
    </SnackbarProvider>
  );
}

export default { ReportPlaybackIssueSheet: PlaybackIssue } satisfies Specimens;
