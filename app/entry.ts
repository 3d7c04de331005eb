/*
 * Runs the app's start-up steps on import, then registers its root components with React Native.
 * The main app and the warmup have names written here, while the embedded surfaces take theirs
 * from their mounts. The exported names must match what the host asks for.
 */
import { AppRegistry } from 'react-native';
import {
  App,
  EMBEDDED_ACTIVITY_MOUNT,
  EMBEDDED_BROWSE_CATEGORY_MOUNT,
  EMBEDDED_CHANNEL_PROFILE_MOUNT,
  EMBEDDED_FEED_MOUNT,
  EMBEDDED_MOD_VIEW_MOUNT,
  EMBEDDED_RECAPS_CURATION_MOUNT,
  EMBEDDED_THEATRE_MOUNT,
  embeddedSurface,
  installAppLaunchTime,
  installScriptHostStartTime,
  loadLocalisation,
  Warmup,
} from '#app/root';
import { armKavelCaptureAtStartup } from '#app/telemetry';

// The names by which the host starts the surfaces.
export const MAIN_COMPONENT = 'VexoraRN';
export const EMBEDDED_FEED_COMPONENT = EMBEDDED_FEED_MOUNT.componentName;
export const EMBEDDED_THEATRE_COMPONENT = EMBEDDED_THEATRE_MOUNT.componentName;
export const EMBEDDED_MOD_VIEW_COMPONENT = EMBEDDED_MOD_VIEW_MOUNT.componentName;
export const EMBEDDED_BROWSE_CATEGORY_COMPONENT = EMBEDDED_BROWSE_CATEGORY_MOUNT.componentName;
export const EMBEDDED_RECAPS_CURATION_COMPONENT = EMBEDDED_RECAPS_CURATION_MOUNT.componentName;
export const EMBEDDED_ACTIVITY_COMPONENT = EMBEDDED_ACTIVITY_MOUNT.componentName;
export const EMBEDDED_CHANNEL_PROFILE_COMPONENT = EMBEDDED_CHANNEL_PROFILE_MOUNT.componentName;
export const EMBEDDED_WARMUP_COMPONENT = 'VexoraRNWarmup';

/**
 * The loop below registers from this list, so a mount that only has an exported name above can't
 * be started.
 */
const EMBEDDED_MOUNTS = [
  EMBEDDED_FEED_MOUNT,
  EMBEDDED_THEATRE_MOUNT,
  EMBEDDED_MOD_VIEW_MOUNT,
  EMBEDDED_BROWSE_CATEGORY_MOUNT,
  EMBEDDED_RECAPS_CURATION_MOUNT,
  EMBEDDED_ACTIVITY_MOUNT,
  EMBEDDED_CHANNEL_PROFILE_MOUNT,
];

installAppLaunchTime();
installScriptHostStartTime();
// Not awaited, so registration goes on while the localisation may still be loading.
void loadLocalisation();
armKavelCaptureAtStartup();

// Registered last, so that the host finds everything ready.
AppRegistry.registerComponent(MAIN_COMPONENT, () => App);
for (const mount of EMBEDDED_MOUNTS) {
  // Built outside the provider function, so repeated calls return the same component type; a new
  // type would make React remount the surface.
  const Surface = embeddedSurface(mount);
  AppRegistry.registerComponent(mount.componentName, () => Surface);
}
AppRegistry.registerComponent(EMBEDDED_WARMUP_COMPONENT, () => Warmup);
