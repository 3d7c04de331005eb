/*
 * Turns the player's report of its renditions into the list of a quality picker. The hook gathers
 * that report, the size of the playing video and whether a cast receiver is in use, then hands
 * them to a pure builder, which merges playable and unavailable renditions, sorts them and marks
 * the active one. No choice is kept here, so a pick counts as active only once the store holds a
 * report that names it.
 */
import { useMemo } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { defineMessages } from '#app/components/format';
import { SPOOF_UNAVAILABLE_QUALITIES_FLAG } from '#app/flags';
import { useControllerState, useMaybeFlagBoolean } from '#app/platform';
import { castController, isCastReceiverSession, type PlayerQualities, type PlayerStats } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { frameRateValue, heightValue, isQualityName, isSourceCastableToReceiver } from './names';
import {
  buildUnavailableNotice,
  isUiVisibleUnavailable,
  type UnavailableQualityNotice,
  withSpoofedUnavailableQualities,
} from './unavailable';

/**
 * Serves as the `value` of the automatic row and stays the same in every language; the label on
 * screen is translated separately.
 */
export const AUTO_QUALITY_LABEL = 'Auto';

export interface QualityOption {
  /** The stream's name for it, or `AUTO_QUALITY_LABEL`. */
  value: string;
  label: string;
  disabled?: boolean;
}

interface QualityOptions {
  options: readonly QualityOption[];
  active: QualityOption;
  unavailableReason?: UnavailableQualityNotice;
}

const messages = defineMessages({
  // The player chooses the quality.
  auto: { id: '5YEkpV', defaultMessage: 'Auto' },
  autoNow: { id: 'd5H8wb', defaultMessage: 'Auto ({resolution}p)' },
  source: { id: '/OvsFV', defaultMessage: '{resolution} (Source)' },
});

/** What the viewer chooses from: the automatic one first, then from the highest down. */
export function buildQualityOptions(
  qualities: PlayerQualities | null | undefined,
  intl: IntlShape,
  castReceiver = false,
  /** The height that the automatic choice plays now. */
  autoResolution?: number,
): QualityOptions {
  const { names = [], sourceName, auto = true, current, unavailableQualities = [] } = qualities ?? {};
  // At 1080 lines a receiver takes at most 30 frames a second, so a 1080p60 source is left out
  // while casting and a 1080p30 one stays.
  const dropsSource = castReceiver && sourceName !== undefined && !isSourceCastableToReceiver(sourceName);
  // Feeds both the disabled rows, which also need a name such as 720p60, and the notice, which
  // takes these entries whatever their names.
  const shown = unavailableQualities.filter(isUiVisibleUnavailable);

  const labelOf = (name: string) =>
    name === sourceName
      ? intl.formatMessage(messages.source, { resolution: name.replace(/\(source\).*$/is, '').trim() })
      : name;
  // Playable and disabled rows are sorted together. Equal heights subtract to 0, so the frame rate
  // decides: 720p60 comes before 720p30.
  const rows = [
    ...names
      .filter((name) => isQualityName(name) && !(dropsSource && name === sourceName))
      .map((name) => ({
        option: { value: name, label: labelOf(name) } as QualityOption,
        height: heightValue(name),
        frameRate: frameRateValue(name),
      })),
    ...shown
      .filter(({ name }) => isQualityName(name))
      .map(({ name, framerate }) => ({
        option: { value: name, label: name, disabled: true },
        height: heightValue(name),
        frameRate: framerate ?? frameRateValue(name),
      })),
  ].sort((a, b) => b.height - a.height || b.frameRate - a.frameRate);

  // A pinned quality that the stream doesn't offer counts as automatic: pinned to 360p while 720
  // lines play, the active row reads Auto (720p).
  const isAutomatic = auto || !names.includes(current ?? '');
  const automatic: QualityOption = {
    value: AUTO_QUALITY_LABEL,
    label:
      isAutomatic && autoResolution
        ? intl.formatMessage(messages.autoNow, { resolution: autoResolution })
        : intl.formatMessage(messages.auto),
  };
  const options = [automatic, ...rows.map(({ option }) => option)];
  const unavailableReason = buildUnavailableNotice(shown, intl);
  return {
    options,
    active: (!auto && options.find(({ value }) => value === current)) || automatic,
    ...(unavailableReason && { unavailableReason }),
  };
}

/** A portrait video is also named by its shorter side. */
const linesOf = ({ width, height }: PlayerStats) => Math.min(width, height);

const isOnReceiver = () => isCastReceiverSession(castController);

/**
 * The theatre's quality options. Call only where they are shown: it re-renders on every automatic quality
 * change.
 */
export function useTheatreQualityOptions(): QualityOptions {
  const intl = useIntl();
  const reported = useTheatreSelector((state) => state.qualities);
  // Reduced to one number, so that new stats with an unchanged size keep the memoized list below.
  const lines = useTheatreSelector(({ videoStats }) => videoStats && linesOf(videoStats));
  const isSpoofed = useMaybeFlagBoolean(SPOOF_UNAVAILABLE_QUALITIES_FLAG, false);
  const castReceiver = useControllerState(castController, isOnReceiver);
  return useMemo(
    () =>
      buildQualityOptions(
        withSpoofedUnavailableQualities(reported, isSpoofed),
        intl,
        castReceiver,
        lines ?? undefined,
      ),
    [reported, isSpoofed, intl, castReceiver, lines],
  );
}
