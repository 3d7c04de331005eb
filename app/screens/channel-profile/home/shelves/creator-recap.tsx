/*
 * Prompts a creator to choose clips for the last stream's recap, with one button that opens the
 * recap editor. The hook useChannelProfileCreatorRecapCTA decides whether there is anything to
 * offer and supplies the stage, the start time and the thumbnail. The component turns these into a
 * prompt card and hands the start time on to the editor.
 */
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { Button, CoreImage, defineMessages, radii } from '#app/components';
import { useOpenRecapEditor } from '#app/screens/discovery-feed/recaps-shelf/data';
import { useChannelProfileHomeTracking } from '../visibility';
import { PromptShelf, type ShelfProps } from './shelf';
import { useChannelProfileCreatorRecapCTA } from './use-creator-recap';

/**
 * The two quoted keys equal the values of stage, which the component uses to index this object. A
 * new stage needs an entry of the same name here.
 */
const messages = defineMessages({
  title: { id: 'ProfileHome.recapPrompt', defaultMessage: 'Recap your last stream' },
  'queued-for-auto-post': {
    id: 'ProfileHome.recapQueued',
    defaultMessage: 'Your recap will be posted for you. Pick its clips before it goes out.',
  },
  'awaiting-clips': {
    id: 'ProfileHome.recapAwaiting',
    defaultMessage: 'Pick the best clips for those who missed it.',
  },
  open: { id: 'ProfileHome.recapOpen', defaultMessage: 'Choose clips' },
});

export function CreatorRecapPrompt({ channelID, registerShelf }: ShelfProps & { channelID: string }) {
  const { formatMessage } = useIntl();
  const openEditor = useOpenRecapEditor('profile_home');
  const { trackClick } = useChannelProfileHomeTracking();
  const prompt = useChannelProfileCreatorRecapCTA(channelID);
  // Returning here leaves PromptShelf unmounted, so no shelf is drawn or tracked while there is
  // nothing to offer.
  if (!prompt) return null;
  const { stage, lastStartedAt, thumbnailURL } = prompt;

  function open(): void {
    trackClick('creator_recap');
    openEditor(channelID, lastStartedAt);
  }

  return (
    <PromptShelf
      itemName="creator_recap"
      registerShelf={registerShelf}
      title={formatMessage(messages.title)}
      description={formatMessage(messages[stage])}
      image={thumbnailURL && <CoreImage src={thumbnailURL} alt="" style={styles.thumbnail} />}
    >
      <Button size="small" onPress={open} testID="channel-profile-home-recap-prompt">
        {formatMessage(messages.open)}
      </Button>
    </PromptShelf>
  );
}

const styles = StyleSheet.create({ thumbnail: { width: 60, height: 90, borderRadius: radii.small } });
