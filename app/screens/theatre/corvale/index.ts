export type { RenderChat } from './chat-band';
export { CorvaleEventsBar } from './events';
export { useShoutoutNoticeAdmission } from './shoutout-admission';
export { useCorvaleStage } from './use-corvale-stage';
export { CorvaleZelvaneHost } from './zelvane';
