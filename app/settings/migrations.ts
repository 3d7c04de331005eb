import type { BgaSetting } from '#app/host';
import { parseJson } from '#app/platform';
import { removeStorageValue, type StorageKey, setStorageValue } from '#app/storage';
import {
  BGA_SETTINGS,
  bgaSetting,
  CHAT_OVERLAY_OPACITIES,
  type ChatOverlayOpacity,
  type EmoteUse,
  emotePickerHistory,
  hidePrivateCalloutsInLandscape,
  type LandscapeChatMode,
  landscapeChatMode,
  landscapeChatModeShortcuts,
  nativeSettingsMigrationVersion,
  oneChatOverlayDragPosition,
  oneChatOverlayIsOnRight,
  oneChatOverlayOpacity,
  PLAYER_MODES,
  type PlayerMode,
  parseOneOf,
  pipAutoPopout,
  playerModePreference,
  preferredVideoQuality,
  viewerChatFilterSettings,
} from './keys';
import { parseBoolean } from './native-settings';

type Fields = Readonly<Record<string, unknown>>;

/** What the viewer had chosen in the app before this one. */
export interface NativeUserSettings {
  preferredPlaybackMode?: PlayerMode;
  hidePrivateCalloutsInLandscape?: boolean;
  landscapeChatMode?: 'column' | 'oneChat' | 'hidden';
  /** The modes that the player's chat button goes through. */
  chatSwitchingShortcut?: { columnChat?: boolean; oneChat?: boolean; noChat?: boolean };
  chatOverlay?: { opacity?: ChatOverlayOpacity; isOnLeftSide?: boolean; verticalPercent?: number };
  /** The emotes that the viewer has sent, the latest first. */
  emoteHistory?: { id: string; token: string; uses: number; lastUpdatedAt?: number }[];
  chatFilterSettings?: {
    chatFiltersEnabled: boolean;
    filterAggressiveLanguage?: boolean;
    filterIdentityLanguage?: boolean;
    filterProfanity?: boolean;
    filterSexuallyExplicitLanguage?: boolean;
  };
  /** The name of a quality. */
  defaultVideoQuality?: string;
  backgroundAudio?: BgaSetting;
  pipAutoPopout?: boolean;
}

/** The settings as they arrive: any can be missing, or of another kind. */
type GivenSettings = { readonly [Name in keyof NativeUserSettings]?: unknown };

export interface NativeSettingMigration<T> {
  /** The migration's number, from 1. Each migration runs once per install, in this order. */
  version: number;
  key: StorageKey<T>;
  /** The value to store, or undefined to leave the key alone. */
  resolve(settings: GivenSettings): T | undefined;
}

// biome-ignore lint/suspicious/noExplicitAny: a table of migrations holds keys of many types
type AnyMigration = NativeSettingMigration<any>;

export const defineMigration = <T>(migration: NativeSettingMigration<T>): NativeSettingMigration<T> =>
  migration;

const fieldsOf = (value: unknown): Fields =>
  typeof value === 'object' && value !== null ? (value as Fields) : {};

const isNumber = (value: unknown): value is number => Number.isFinite(value);
const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

const CHAT_MODES = new Map<unknown, LandscapeChatMode>([
  ['column', 'column-chat'],
  ['oneChat', 'one-chat'],
  ['hidden', 'no-chat'],
]);

function migrateChatShortcuts(shortcuts: Fields): LandscapeChatMode[] | undefined {
  const modes: LandscapeChatMode[] = [];
  if (shortcuts.columnChat) modes.push('column-chat');
  if (shortcuts.oneChat) modes.push('one-chat');
  if (shortcuts.noChat) modes.push('no-chat');
  // A cycle needs at least two modes.
  return modes.length >= 2 ? modes : undefined;
}

function migrateEmoteHistory(history: unknown): Record<string, EmoteUse> | undefined {
  if (!Array.isArray(history)) return undefined;
  const entries = history
    .map(fieldsOf)
    .filter(({ id, token, uses }) => isText(id) && isText(token) && isNumber(uses)) as unknown as EmoteUse[];
  if (entries.length === 0) return undefined;
  // Without a time on every entry, use the order: most recent first.
  const areTimed = entries.every(({ lastUpdatedAt }) => isNumber(lastUpdatedAt));
  return Object.fromEntries(
    entries.map(({ id, token, uses, lastUpdatedAt }, at) => [
      id,
      { id, token, uses, lastUpdatedAt: areTimed ? lastUpdatedAt : entries.length - at },
    ]),
  );
}

export const MIGRATIONS: readonly AnyMigration[] = [
  defineMigration({
    version: 1,
    key: playerModePreference,
    resolve({ preferredPlaybackMode }) {
      const live = parseOneOf(PLAYER_MODES)(preferredPlaybackMode);
      return live && { live };
    },
  }),
  defineMigration({
    version: 2,
    key: hidePrivateCalloutsInLandscape,
    resolve: (settings) => parseBoolean(settings.hidePrivateCalloutsInLandscape),
  }),
  defineMigration({
    version: 3,
    key: landscapeChatMode,
    resolve: (settings) => CHAT_MODES.get(settings.landscapeChatMode),
  }),
  defineMigration({
    version: 4,
    key: landscapeChatModeShortcuts,
    resolve: ({ chatSwitchingShortcut }) => migrateChatShortcuts(fieldsOf(chatSwitchingShortcut)),
  }),
  defineMigration({
    version: 5,
    key: oneChatOverlayOpacity,
    resolve: ({ chatOverlay }) => parseOneOf(CHAT_OVERLAY_OPACITIES)(fieldsOf(chatOverlay).opacity),
  }),
  defineMigration({
    version: 6,
    key: oneChatOverlayIsOnRight,
    resolve({ chatOverlay }) {
      const { isOnLeftSide } = fieldsOf(chatOverlay);
      return typeof isOnLeftSide === 'boolean' ? !isOnLeftSide : undefined;
    },
  }),
  defineMigration({
    version: 7,
    key: oneChatOverlayDragPosition,
    resolve({ chatOverlay }) {
      const { verticalPercent } = fieldsOf(chatOverlay);
      if (!isNumber(verticalPercent)) return undefined;
      return {
        ...oneChatOverlayDragPosition.defaultValue,
        verticalPercent: Math.min(100, Math.max(0, verticalPercent)),
      };
    },
  }),
  defineMigration({
    version: 8,
    key: emotePickerHistory,
    resolve: ({ emoteHistory }) => migrateEmoteHistory(emoteHistory),
  }),
  defineMigration({
    version: 9,
    key: viewerChatFilterSettings,
    resolve({ chatFilterSettings }) {
      const settings = fieldsOf(chatFilterSettings) as Record<string, boolean | undefined>;
      if (typeof settings.chatFiltersEnabled !== 'boolean') return undefined;
      return {
        enabled: settings.chatFiltersEnabled,
        categories: {
          A: settings.filterAggressiveLanguage,
          I: settings.filterIdentityLanguage,
          P: settings.filterProfanity,
          S: settings.filterSexuallyExplicitLanguage,
        },
      };
    },
  }),
  defineMigration({
    version: 10,
    key: preferredVideoQuality,
    resolve: ({ defaultVideoQuality }) => (isText(defaultVideoQuality) ? defaultVideoQuality : undefined),
  }),
  defineMigration({
    version: 11,
    key: bgaSetting,
    resolve: ({ backgroundAudio }) => parseOneOf(BGA_SETTINGS)(backgroundAudio),
  }),
  defineMigration({
    version: 12,
    key: pipAutoPopout,
    resolve: (settings) => parseBoolean(settings.pipAutoPopout),
  }),
];

export const LATEST_MIGRATION_VERSION = Math.max(0, ...MIGRATIONS.map(({ version }) => version));

export function parseNativeUserSettings(text: string | null | undefined): GivenSettings | null {
  const value = parseJson(text);
  return typeof value === 'object' ? (value as GivenSettings | null) : null;
}

function writeIfResolved({ key, resolve }: AnyMigration, settings: GivenSettings): boolean {
  try {
    const value = resolve(settings);
    if (value === undefined) return false;
    setStorageValue(key, value);
    return true;
  } catch {
    return false;
  }
}

/** Runs the migrations after the given version. One that finds no value still counts as done. */
export function applyNativeSettingsMigrations(
  settings: GivenSettings,
  version: number,
  migrations: readonly AnyMigration[] = MIGRATIONS,
): { version: number; applied: number } {
  const due = migrations
    .filter((migration) => migration.version > version)
    .sort((a, b) => a.version - b.version);
  const applied = due.filter((migration) => writeIfResolved(migration, settings)).length;
  return { version: due.at(-1)?.version ?? version, applied };
}

/** Resets the version to before the first migration, for developers. */
export function resetNativeSettingsMigration(): void {
  removeStorageValue(nativeSettingsMigrationVersion);
  for (const { key } of MIGRATIONS) removeStorageValue(key);
}
