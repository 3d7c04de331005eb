import { createStore, type StoreApi } from 'zustand/vanilla';
import { type CaptionFacts, captionActions, INITIAL_CAPTIONS } from './captions';
import { type ChatInputFacts, chatInputActions, INITIAL_CHAT_INPUT } from './chat-input';
import { type ClaimFacts, claimActions, INITIAL_CLAIMS } from './claims';
import { type EmoteChestFacts, emoteChestActions, INITIAL_EMOTE_CHESTS } from './emote-chests';
import { INITIAL_PANELS, type PanelFacts, panelActions } from './panels';
import { INITIAL_PLAYBACK, type PlaybackFacts, playbackActions } from './playback';
import { INITIAL_PURCHASES, type PurchaseFacts, purchaseActions } from './purchases';
import { INITIAL_REWIND, type RewindFacts, rewindActions } from './rewind';
import { INITIAL_STAGE, type StageFacts, stageActions } from './stage';

type TheatreFacts = PlaybackFacts &
  CaptionFacts &
  StageFacts &
  PanelFacts &
  RewindFacts &
  ChatInputFacts &
  PurchaseFacts &
  EmoteChestFacts &
  ClaimFacts;

type TheatreActions = ReturnType<typeof playbackActions> &
  ReturnType<typeof captionActions> &
  ReturnType<typeof stageActions> &
  ReturnType<typeof panelActions> &
  ReturnType<typeof rewindActions> &
  ReturnType<typeof chatInputActions> &
  ReturnType<typeof purchaseActions> &
  ReturnType<typeof emoteChestActions> &
  ReturnType<typeof claimActions>;

export type TheatreState = TheatreFacts & TheatreActions;

/** The theatre's store, changed only through its actions. */
export type TheatreStore = Omit<StoreApi<TheatreState>, 'setState'>;

/** Creates the state shared by the components of one theatre. */
export const createTheatreStore = (): TheatreStore =>
  createStore<TheatreState>((set, get) => {
    const change = (fields: Partial<TheatreFacts>) => set(fields);
    return {
      ...INITIAL_PLAYBACK,
      ...INITIAL_CAPTIONS,
      ...INITIAL_STAGE,
      ...INITIAL_PANELS,
      ...INITIAL_REWIND,
      ...INITIAL_CHAT_INPUT,
      ...INITIAL_PURCHASES,
      ...INITIAL_EMOTE_CHESTS,
      ...INITIAL_CLAIMS,
      ...playbackActions(change),
      ...captionActions(change, get),
      ...stageActions(change, get),
      ...panelActions(change, get),
      ...rewindActions(change, get),
      ...chatInputActions(change),
      ...purchaseActions(change, get),
      ...emoteChestActions(change),
      ...claimActions(change, get),
    };
  });
