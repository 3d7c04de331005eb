/*
 * Works out what the GIF picker may show from two sources: a JSON experiment flag for the pieces
 * of its second tier, and a GraphQL query for a channel's settings. Both hooks return complete
 * objects, with `false` or `null` standing in where there is no data.
 */
import { useQuery } from '@apollo/client/react';
import * as v from 'valibot';
import { graphql } from '#app/graphql';
import { pageExperiments } from '#web/platform';

const SECOND_TIER_FLAG = 'second_tier_jiffy_pop';

/**
 * Every component is required, so a flag that lacks one fails as a whole and `SECOND_TIER_OFF`
 * applies.
 */
const SECOND_TIER = v.object({
  enabled: v.boolean(),
  components: v.object({
    keyboard: v.boolean(),
    upsell: v.boolean(),
    subModal: v.boolean(),
    hidePreference: v.boolean(),
    errorMessages: v.boolean(),
  }),
});

const SECOND_TIER_OFF: v.InferOutput<typeof SECOND_TIER> = {
  enabled: false,
  components: {
    keyboard: false,
    upsell: false,
    subModal: false,
    hidePreference: false,
    errorMessages: false,
  },
};

/** The shape of a flag that limits a version of the picker in time. */
export const GIF_PICKER_ROLLOUT = v.object({ endDate: v.string(), version: v.string() });
export const DEFAULT_GIF_PICKER_ROLLOUT: v.InferOutput<typeof GIF_PICKER_ROLLOUT> = {
  endDate: '',
  version: '',
};

const CONFIG_QUERY = graphql(`
  query PortalGifPickerConfig($channelID: ID!) {
    gifPickerConfig(channelID: $channelID) {
      isEnabled
      isAllowlisted
      apiKey
      contentRating
    }
  }
`);

/** Which pieces of the GIF picker's second tier show. The flag is read, and its exposure logged, even when inactive. */
export function useGifPickerSecondTier(active: boolean) {
  const flag = pageExperiments.getJSON(SECOND_TIER_FLAG, SECOND_TIER_OFF, SECOND_TIER);
  // Replaces the components along with `enabled`, so `enabled: false` with `keyboard: true` still
  // shows no keyboard.
  const { enabled, components } = active && flag.enabled ? flag : SECOND_TIER_OFF;
  return {
    isEnabled: enabled,
    showKeyboard: components.keyboard,
    showUpsell: components.upsell,
    showSubModal: components.subModal,
    showHidePreference: components.hidePreference,
    showErrorMessages: components.errorMessages,
  };
}

export function useChannelGifPickerConfig(channelID: string | null | undefined) {
  // The empty string only satisfies the `ID!` type, since `skip` keeps that query from being sent.
  // Without a channel `loading` is false, and the defaults below are the final answer.
  const { data, loading } = useQuery(CONFIG_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip: !channelID,
  });
  const config = data?.gifPickerConfig;
  return {
    isEnabled: config?.isEnabled ?? false,
    isAllowlisted: config?.isAllowlisted ?? false,
    apiKey: config?.apiKey ?? null,
    contentRating: config?.contentRating ?? null,
    loading,
  };
}

export function useGifPickerAllowlist(channelID: string | null | undefined) {
  const { isAllowlisted, loading } = useChannelGifPickerConfig(channelID);
  return { isAllowlisted, loading };
}
