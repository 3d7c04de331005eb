export { VodHostHandoff, WaitingSurface } from './host-handoff';
export { canSwitchVodToVertical, resolveVodRouteFork, type VodRouteForkInput } from './route-fork';
export { VodScreen } from './vod-screen';
