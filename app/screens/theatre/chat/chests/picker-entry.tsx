import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { moveCalloutTypeToFront, pushCallout } from '#app/callouts';
import { CoreImage, defineMessages, IconButton, IconTrophy } from '#app/components';
import {
  CHEST_IMAGE_URLS,
  CollectionOpenSource,
  chestArtLookFor,
  chestIconStyle,
  totalChests,
} from '#app/emotes/chests';
import { newGuid } from '#app/platform';
import { useChannel, useChatHandle, useMaybeTheatreStoreApi } from '#app/theatre-session';
import { countsToCallout, prefetchPromptArt } from './prompt-services';
import { useChestSelector, useChestStoreApi } from './store';

const ICON_SIZE = 24;

const messages = defineMessages({
  chests: {
    id: 'PickerChestEntry.chests',
    defaultMessage: '{count, plural, one {Open # Emote Chest} other {Open # Emote Chests}}',
  },
  collection: { id: 'PickerChestEntry.collection', defaultMessage: 'View your emote collection' },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { width: ICON_SIZE, height: ICON_SIZE, overflow: 'hidden' },
  closed: chestIconStyle(ICON_SIZE),
});

/** Closes the tray and queues a prompt for all of the viewer's chests at the front. */
function useEmoteChestAction(): () => void {
  const { id: channelID, viewer } = useChannel();
  const chat = useChatHandle();
  const store = useChestStoreApi();
  return () => {
    const { counts, openInProgress } = store.getState();
    if (!counts || openInProgress || !channelID || !viewer.id) return;
    const callout = countsToCallout(counts, viewer.id, channelID, newGuid());
    if (!callout) return;
    chat.closeTray();
    // The queue refuses a second chest prompt, so one that waits behind other callouts is shown instead.
    moveCalloutTypeToFront(callout.event.type);
    pushCallout({ ...callout, jumpQueue: true }, true);
    prefetchPromptArt(counts);
  };
}

/** The emote picker's buttons for the unopened chests and for the collection. Empty where chests don't apply. */
export function PickerChestEntry() {
  const intl = useIntl();
  const theatre = useMaybeTheatreStoreApi();
  const counts = useChestSelector((state) => state.counts);
  const openInProgress = useChestSelector((state) => state.openInProgress);
  const showPrompt = useEmoteChestAction();
  if (!counts) return null;

  const count = totalChests(counts);
  const source = CollectionOpenSource.EmotePicker;
  return (
    <View style={styles.row}>
      {count > 0 && (
        <IconButton
          icon={
            <View style={styles.icon}>
              <CoreImage src={CHEST_IMAGE_URLS[chestArtLookFor(counts)]} alt="" style={styles.closed} />
            </View>
          }
          accessibilityLabel={intl.formatMessage(messages.chests, { count })}
          disabled={openInProgress}
          onPress={showPrompt}
          testID="emote-picker-chests"
        />
      )}
      <IconButton
        icon={<IconTrophy size={20} fillColor="textBase" />}
        accessibilityLabel={intl.formatMessage(messages.collection)}
        onPress={() => theatre?.getState().openLegendaryEmotes({ source, sourceLocation: source })}
        testID="emote-picker-collection"
      />
    </View>
  );
}
