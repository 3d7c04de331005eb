import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  Button,
  defineMessages,
  RadioRow,
  SNACKBAR_DURATION,
  spacing,
  useSnackbar,
} from '#app/components';
import { useTrack } from '#app/platform';

const reasons = defineMessages({
  stutterBoth: { id: 's1suL9', defaultMessage: 'Audio and video stutter' },
  stutterVideo: { id: 'i6vsDA', defaultMessage: 'Video stutters, but audio is fine' },
  blackScreen: { id: 'C0vy5U', defaultMessage: 'The video is completely black' },
  avDesync: { id: 'CElDlj', defaultMessage: "Audio and video aren't synced" },
  fullscreenBroken: { id: 'DzA/nW', defaultMessage: "Fullscreen playback doesn't work" },
  adVolume: { id: 'igqzxH', defaultMessage: "Advertisement can't be muted or is too loud" },
  adRepeat: { id: 'cyqbhI', defaultMessage: 'Advertisement has played too many times' },
  greenScreen: { id: 'LT9W4g', defaultMessage: 'Video is flickering green' },
  audioOnly: { id: 'SG/2uc', defaultMessage: 'Audio-only when expecting video' },
  brokenAfterAd: { id: 'DJ0u6v', defaultMessage: "Video doesn't play after an ad" },
  productionIssue: { id: 'BEffY9', defaultMessage: 'Production issue' },
});

type Reason = keyof typeof reasons;
const REASONS = Object.keys(reasons) as Reason[];

const messages = defineMessages({
  title: { id: 'PlaybackIssue.title', defaultMessage: 'Report a playback issue' },
  submit: { id: 'PlaybackIssue.submit', defaultMessage: 'Submit' },
  thanks: { id: 'PlaybackIssue.thanks', defaultMessage: 'Thanks for your report' },
});

const styles = StyleSheet.create({
  reasons: { marginBottom: spacing.s0150 },
});

export interface ReportPlaybackIssueSheetProps {
  visible: boolean;
  onClose(): void;
  /** What was playing, for the report. */
  channelId?: string;
  vodId?: string;
}

/** Lets the viewer say what is wrong with the video. The report is one analytics event. */
export function ReportPlaybackIssueSheet({
  visible,
  onClose,
  channelId,
  vodId,
}: ReportPlaybackIssueSheetProps) {
  const { formatMessage } = useIntl();
  const track = useTrack();
  const { addSnackbar } = useSnackbar();
  const [chosen, setChosen] = useState<Reason | null>(null);

  function submit(): void {
    // Also disables the button, which stays on screen while the sheet slides away.
    setChosen(null);
    track('playback_issue_report', { reason: chosen, channel_id: channelId, vod_id: vodId });
    addSnackbar({
      message: formatMessage(messages.thanks),
      type: 'success',
      duration: SNACKBAR_DURATION.short,
    });
    onClose();
  }

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={() => setChosen(null)}
      title={formatMessage(messages.title)}
      testID="report-playback-issue-sheet"
    >
      <View accessibilityRole="radiogroup" style={styles.reasons}>
        {REASONS.map((reason) => (
          <RadioRow
            key={reason}
            label={formatMessage(reasons[reason])}
            checked={reason === chosen}
            onPress={() => setChosen(reason)}
          />
        ))}
      </View>
      <Button fullWidth size="large" disabled={!chosen} onPress={submit}>
        {formatMessage(messages.submit)}
      </Button>
    </BottomSheet>
  );
}
