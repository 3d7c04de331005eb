import { useLayoutEffect, useMemo } from 'react';
import { hostNavigation, hostTheatreSkeleton } from '#app/host';
import { useLogger } from '#app/platform';
import { AvailabilityWrapper } from '#app/telemetry';
import { resolveSupportButtons } from './support';
import { TheatreMetadataCard, type TheatreMetadataProps } from './theatre-metadata-card';

/** The theatre's metadata slot, inside an error boundary. */
export function TheatreMetadataSlot(props: TheatreMetadataProps) {
  const { channel, resolvedChannel, supportButtonState } = props;
  const logger = useLogger();
  useLayoutEffect(() => hostTheatreSkeleton.hideSection('metadata'), []);

  const offersSubscription = useMemo(
    () =>
      resolvedChannel !== null &&
      [false, true].some((isExpanded) =>
        resolveSupportButtons(supportButtonState, { isExpanded }).some(({ kind }) => kind === 'subscribe'),
      ),
    [resolvedChannel, supportButtonState],
  );
  const onPressTag = (name: string) => {
    if (!hostNavigation.openTag(name)) {
      logger.log('warn', `[Theatre] Tag tapped (${name}) but no host directory route is available.`);
    }
  };
  return (
    <AvailabilityWrapper name="NativeVideoPlayerMetadata" category="discover" beaconKey={channel.id}>
      <AvailabilityWrapper
        name="SubButton"
        category="monetization"
        feature="Subscriptions"
        mode="beacon"
        beaconEnabled={offersSubscription}
        beaconKey={channel.id}
      >
        <TheatreMetadataCard {...props} onPressTag={onPressTag} />
      </AvailabilityWrapper>
    </AvailabilityWrapper>
  );
}
