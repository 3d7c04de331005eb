/** On, a phone shows portrait past broadcasts in the app's own theatre. */
export const CORVALE_VOD_FLAG = 'pemmaro-corvale-vod';
/** On, positions are measured against a video's length without its stitched ads. */
export const VOD_ADS_WORKAROUND_FLAG = 'pemmaro-vod-ads-workaround';
