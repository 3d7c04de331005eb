import { type ReactNode, useLayoutEffect } from 'react';
import { hostTheatreSkeleton } from '#app/host';
import { AvailabilityWrapper } from '#app/telemetry';
import { useChannel, useChannelRecord } from '#app/theatre-session';
import { type ChannelBasics, useLiveTheatre } from '../state';
import { resolveSupportButtons } from './support';
import { TheatreMetadataCard } from './theatre-metadata-card';

interface TheatreMetadataSlotProps {
  /** Opens the channel's extensions. Shown only on the card under the video. */
  extensionsButton?: ReactNode;
}

/** The theatre's metadata, inside an error boundary. Empty while nothing is known of the channel. */
export function TheatreMetadataSlot(props: TheatreMetadataSlotProps) {
  const { login } = useChannel();
  const { basics } = useLiveTheatre('channel');
  // A crash removes the slot only for the channel that caused it.
  return basics && <Slot key={login} channel={basics} {...props} />;
}

function Slot(props: TheatreMetadataSlotProps & { channel: ChannelBasics }) {
  const { id } = props.channel;
  const { supportButtonState } = useLiveTheatre('viewer');
  const isLoaded = useChannelRecord() !== null;
  useLayoutEffect(() => hostTheatreSkeleton.hideSection('metadata'), []);
  const offersSubscription =
    isLoaded &&
    [false, true].some((isExpanded) =>
      resolveSupportButtons(supportButtonState, { isExpanded }).some(({ kind }) => kind === 'subscribe'),
    );
  return (
    <AvailabilityWrapper name="NativeVideoPlayerMetadata" category="discover" beaconKey={id} recovers>
      <AvailabilityWrapper
        name="SubButton"
        category="monetization"
        feature="Subscriptions"
        mode="beacon"
        beaconEnabled={offersSubscription}
        beaconKey={id}
      >
        <TheatreMetadataCard {...props} />
      </AvailabilityWrapper>
    </AvailabilityWrapper>
  );
}
