import type { JsonText } from '#app/navigation';
import type { ColorScheme, ReleaseTrack } from '#app/platform';
import type { NativeUserSettings } from '#app/settings';
import type { HostFlagOverrides } from '#app/storage';

/** What the host may tell a surface as it starts it; all of it is optional. */
export interface LaunchInputs {
  /** The host's own values of the app's flags, by their names. */
  flagOverrides?: JsonText<HostFlagOverrides>;
  /** What the viewer had chosen in the app before this one. Each setting is taken over once. */
  nativeSettings?: JsonText<NativeUserSettings>;
  /** Whether the app was launched into this surface. */
  isAppLaunchDestination?: boolean;
  /** Whether the host offers the curation of recaps. */
  isRecapsCurationEnabled?: boolean;
  /** Forces one. Leave it out for the system's, which can change while the app runs. */
  colorScheme?: ColorScheme;
  /** The host's version, for analytics and crash reports; so too the next two. */
  appVersion?: string;
  appBuild?: string;
  releaseTrack?: ReleaseTrack;
  /** The host's user agent, for analytics and ad requests. */
  userAgent?: string;
  /** True if the host was asked for the developer tools before the script was running. */
  openDevTools?: boolean;
}

/** A surface's initial props: launch inputs, plus the params of its screen. */
export type SurfaceProps = LaunchInputs & Record<string, unknown>;

const text = (value: unknown) => (typeof value === 'string' ? value : undefined);
const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/** Splits a surface's props into launch inputs and screen params. */
export function readSurfaceProps(props: SurfaceProps) {
  const {
    flagOverrides,
    nativeSettings,
    isAppLaunchDestination,
    isRecapsCurationEnabled,
    colorScheme,
    appVersion,
    appBuild,
    releaseTrack,
    userAgent,
    openDevTools,
    // Added by React Native.
    rootTag: _,
    ...params
  } = props;
  const launch: LaunchInputs = {
    flagOverrides: text(flagOverrides),
    nativeSettings: text(nativeSettings),
    isAppLaunchDestination: flag(isAppLaunchDestination),
    isRecapsCurationEnabled: flag(isRecapsCurationEnabled),
    colorScheme: colorScheme === 'light' || colorScheme === 'dark' ? colorScheme : undefined,
    appVersion: text(appVersion),
    appBuild: text(appBuild),
    releaseTrack: text(releaseTrack),
    userAgent: text(userAgent),
    openDevTools: flag(openDevTools),
  };
  return { launch, params };
}
