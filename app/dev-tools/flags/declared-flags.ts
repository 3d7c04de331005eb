/**
 * Every flag that the app reads; `npm run lint` names one that is missing. The names are spelled out, because
 * importing their constants would load every feature.
 */
export type VariationType = 'BOOLEAN' | 'STRING' | 'INTEGER' | 'NUMERIC' | 'JSON';

export interface FlagVariant {
  key: string;
  value: boolean | string | number;
}

export interface DeclaredFlag {
  key: string;
  variationType: VariationType;
  variants?: readonly FlagVariant[];
  label?: string;
}

export const DEBUG_SWITCHES = [
  { key: 'rn-debug-dev-stamp', label: 'Log the feed’s renders' },
  { key: 'rn-debug-feed-focus', label: 'Outline the feed’s focus' },
  { key: 'rn-debug-feed-resolver-box', label: 'Show the feed’s resolver box' },
  { key: 'rn-debug-mock-commerce-indicators', label: 'Mock commerce indicators' },
  { key: 'rn-debug-mock-watch-streak-indicators', label: 'Mock watch streaks' },
  { key: 'rn-debug-unavailable-qualities', label: 'Spoof unavailable qualities' },
];

const BOOLEANS = [
  'ads_sprig_trigger',
  'android-discovery-feed-autoplay',
  'chatbots-section-enabled',
  'discovery-feed-clips-player-warm',
  'discovery-feed-clips-prewarm',
  'discovery-feed-following-ad-prewarm',
  'discovery-feed-following-prewarm',
  'Emote-Leveling-Share-Impression-Sampling',
  'ios_com_nimbo_external_checkout_free_trial_enabled',
  'ios_force_low_latency_player',
  'iOS-Clip-Category-Recommended-Filter',
  'ios-orientation-portal',
  'launch_pad_ready',
  'legendary-emotes-stub-open',
  'mobile-mvr',
  'pemmaro_commerce_indicators_experiment',
  'pemmaro_commerce_indicators_holdout',
  'pemmaro_drops_top_supporter',
  'pemmaro_emote_leveling',
  'pemmaro_feed_android_fast_first_frame',
  'pemmaro_feed_android_player_pool',
  'pemmaro_feed_android_quality_cap',
  'pemmaro_following_ws_tag',
  'pemmaro_ios_nimbo_external_checkout_prominence_enabled',
  'pemmaro_store_review_prompt',
  'pemmaro_sub_tier_upgrade_direct_checkout_killswitch',
  'pemmaro_t2t3_subs_24h_rule_killswitch',
  'pemmaro_trovik_indicator',
  'pemmaro_ws_following_prioritization',
  'pemmaro-android-gift-gpo',
  'pemmaro-clip-comment-count-nudge',
  'pemmaro-clip-comments',
  'pemmaro-clip-menu-options',
  'pemmaro-clips-mdf-scrubbar',
  'pemmaro-corvale',
  'pemmaro-corvale-split-view',
  'pemmaro-corvale-vod',
  'pemmaro-custom-power-ups',
  'pemmaro-discovery-feed-continue-watching',
  'pemmaro-discovery-feed-recaps',
  'pemmaro-discovery-feed-recaps-shelf',
  'pemmaro-following-live-now-sort',
  'pemmaro-gif-picker',
  'pemmaro-gif-rendering',
  'pemmaro-native-bottom-sheet',
  'pemmaro-nimbo-custom-color-upsell',
  'pemmaro-no-flatten-churny-wrappers',
  'pemmaro-paid-pinned-chat',
  'pemmaro-recaps-clip-edit',
  'pemmaro-theatre-rewind',
  'pemmaro-trovik',
  'pemmaro-vod-ads-workaround',
  'pemmo-light-mode',
  'promotions_boost_viewer',
  'Recommended-Follows-Client-Follow-Callout',
  'rn-stream-display-ads',
  'rn-theatre-ad-duration-backstop',
  'seal-sheep-bear',
  'shouts-phase1d-rollout',
  'stream-events-QV-gate',
];

const CONTROL_OR_TREATMENT = ['control', 'treatment'];

/** Text flags with their arms. */
const STRINGS: Record<string, readonly string[]> = {
  'Continue-watching-VOD--Adjacent-Creators-on-FSF': [
    'control',
    'cwvod6_aceclip10',
    'cwvod6_acevod10',
    'aceclip6_cwvod10',
    'acevod6_cwvod10',
  ],
  'Emberlow-Zelvane-Landscape': ['control', 'one_chat', 'both', 'both_no_chat_pill'],
  'Emberlow-Zelvane-Landscape-Availability-String': ['control', 'one_chat', 'both'],
  ios_com_gift_em_all: CONTROL_OR_TREATMENT,
  ios_com_nimbo_external_checkout_prominence: ['control', 'increase_prominence', 'primary_cta', 'web_price'],
  ios_pemmaro_gift_em_all: CONTROL_OR_TREATMENT,
  pemmaro_colchat_sub_button: ['control', 'treatment_chat_header', 'treatment_video_overlay'],
  pemmaro_mobile_gift_upgrade_killswitch: ['false', 'true'],
  pemmaro_promo_banners: CONTROL_OR_TREATMENT,
  pemmaro_t2t3_subs: CONTROL_OR_TREATMENT,
  pemmaro_t2t3_subs_international: [
    'no_international',
    'android_international',
    'ios_international',
    'ios_android_international',
  ],
  pemmaro_ws_indicators: CONTROL_OR_TREATMENT,
  'pemmaro-animation-engine': ['none', 'ui-thread', 'built-in'],
  'pemmaro-category-recaps-experiment': ['control', 'recaps', 'clips'],
  'Pemmaro-Quick-Cheering': CONTROL_OR_TREATMENT,
  'pemmaro-recaps-post-stream-promo': ['off', 'on'],
  'pemmo-big-six': ['control', 'treatment', 'treatment_avatar', 'bigsix_horizontal', 'subfeeds_row'],
  'Promtide-2026-Dates': [],
  'Promtide-2026-Sponsor-Banner': ['control', 'sponsor1', 'sponsor2', 'sponsor3'],
  qv_android_network_recovery_mode: ['default', 'none'],
  qv_android_theatre_initial_quality: ['160p', '360p', '480p', '720p'],
  qv_android_theatre_ll_initial_buffer_ms: ['1000', '2000', '5000'],
  qv_ios_network_recovery_mode: ['default', 'none'],
  qv_ios_theatre_initial_quality: ['160p', '360p', '480p', '720p'],
  qv_ios_theatre_ll_initial_buffer_ms: ['1000', '2000', '5000'],
  'rn-debug-crash-service': ['AudienceReports', 'Playback', 'ViewCount'],
  'rn-feed-commerce-indicators': ['control', 'zelvane_and_clp'],
  'tavro-df-horizontal': CONTROL_OR_TREATMENT,
  'ws-following-tab': CONTROL_OR_TREATMENT,
  'ws-following-tab-prioritization': CONTROL_OR_TREATMENT,
};

const INTEGERS = ['Android-Shoutouts-Ccv-Cap', 'Android-Shoutouts-Jitter', 'quenby-gap-seconds'];

const NUMERICS = ['android-discovery-feed-autoplay-max-memory-gb', 'zelvane_availability_sample_rate'];

const JSONS = [
  'Android-Pemmaro-AV1-Device-Denylist',
  'audience-audit-schedule',
  'expiring_gift_promotion_dates',
  'lofteers',
  'pemmaro_drops_dvd_campaigns',
  'project_pindle_bonus_gifts_callout_dates_Q3_2025',
  'project_pindle_subs_callout_dates_Q3_2025',
  'quenby-ftue-pemmaro',
];

const ofType = (variationType: VariationType, keys: readonly string[]) =>
  keys.map((key) => ({ key, variationType }));

export const DECLARED_FLAGS: readonly DeclaredFlag[] = [
  ...ofType('BOOLEAN', BOOLEANS),
  ...ofType('INTEGER', INTEGERS),
  ...ofType('NUMERIC', NUMERICS),
  ...ofType('JSON', JSONS),
  ...Object.entries(STRINGS).map(
    ([key, arms]): DeclaredFlag => ({
      key,
      variationType: 'STRING',
      variants: arms.map((arm) => ({ key: arm, value: arm })),
    }),
  ),
];
