export { type NimboInfo, useNimboInfo } from './membership';
export { type NimboUpsell, useNimboUpsell } from './offers';
export {
  CHAT_IDENTITY_NIMBO_CTA_LOCATION,
  ChatIdentityNimboTray,
  useChatIdentityNimboUpsell,
} from './openers/chat-identity';
export { NimboTray } from './openers/nimbo-tray';
export { useOpenNimboTray } from './openers/use-open-tray';
export { registerNimboSdaOpenTray, requestNimboTrayClose, SDA_UPSELL_CTA_LOCATION } from './slots';
