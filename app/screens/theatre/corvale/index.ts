export { CorvaleEventsBar } from './events';
export { useShoutoutNoticeAdmission } from './shoutout-admission';
export { useCorvaleStage } from './use-corvale-stage';
export { CorvaleVideoLayoutSection, CorvaleViewModeBar } from './video-layout-controls';
export { CorvaleZelvaneHost } from './zelvane';
