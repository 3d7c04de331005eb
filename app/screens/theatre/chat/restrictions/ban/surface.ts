/*
 * Turns the facts about a ban and the viewer's last unban request into what the banned cover shows
 * and which sheet views can open. `selectBannedSurface` is the entry point: it picks a cover
 * state, derives the button's view from it, then works out the form's availability and the
 * reportable note. The functions are pure and read no clock, so a cooldown stays a cooldown here
 * after its end, and the caller has to notice that it has passed.
 */
import type { UnbanRequestState } from '../unban-requests';

export type BannedCoverStatus =
  | { kind: 'generic' | 'requestsDisabled' }
  | { kind: 'cooldown'; endsAtMs: number }
  | { kind: 'pending' | 'denied'; createdAtMs: number };

export interface BannedCoverState {
  status: BannedCoverStatus;
  ctaKind: 'none' | 'request' | 'modNote';
}

export type BanSheetView = 'info' | 'form' | 'modNote';

export interface BannedSurface {
  cover: BannedCoverState;
  /** The view that the cover's button opens. */
  ctaSheetView: BanSheetView;
  /** Whether the viewer can request an unban; null while undecided. */
  appealFormAvailable: boolean | null;
  /** The id of a denied request whose note can be reported. */
  noteReportID: string | null;
}

const GENERIC = { kind: 'generic' } as const;

export function selectBannedCoverState(
  state: UnbanRequestState | null,
  isEligibilityResolved: boolean,
): BannedCoverState {
  // A request is looked at before the channel's settings: if requests are turned off while one is
  // pending, the cover still reports the request and offers no button.
  const request = state?.hasUnapprovedUnbanRequest && state.lastUnbanRequest;
  if (request) {
    // A missing date becomes '' and parses to NaN, which makes the status generic. `ctaKind` still
    // follows `kind`, so a denied request with a note keeps its button even without a date.
    const createdAtMs = Date.parse(request.createdAt ?? '');
    const kind = request.status === 'DENIED' ? 'denied' : 'pending';
    return {
      status: Number.isNaN(createdAtMs) ? GENERIC : { kind, createdAtMs },
      ctaKind: kind === 'denied' && request.resolverMessage ? 'modNote' : 'none',
    };
  }
  // The comparison is with `false` itself, so a null state goes on to the generic case and isn't
  // reported as disabled.
  if (state?.unbanRequestsEnabled === false) return { status: { kind: 'requestsDisabled' }, ctaKind: 'none' };
  if (state?.unbanRequestsEnabled && state.cooldownEndsAtMs !== null) {
    return { status: { kind: 'cooldown', endsAtMs: state.cooldownEndsAtMs }, ctaKind: 'request' };
  }
  // While eligibility is unresolved the button is kept, which covers a failed query. Once
  // resolved, it stays only if `canRequestUnban` is true.
  return { status: GENERIC, ctaKind: isEligibilityResolved && !state?.canRequestUnban ? 'none' : 'request' };
}

export function bannedCoverSheetView(ctaKind: BannedCoverState['ctaKind'], isInfo: boolean): BanSheetView {
  if (isInfo) return 'info';
  return ctaKind === 'modNote' ? 'modNote' : 'form';
}

/**
 * Whether the unban form is available. On the banned cover it isn't while `status` is a cooldown, even one that has
 * ended.
 */
export const isAppealFormAvailable = ({ status, ctaKind }: BannedCoverState, coverDrawn: boolean): boolean =>
  coverDrawn
    ? ctaKind === 'request' && status.kind !== 'cooldown'
    : status.kind !== 'pending' && status.kind !== 'denied';

export interface BannedSurfaceInput {
  /** Whether the ban is from another channel of the shared chat. */
  isCollaboratorBan: boolean;
  state: UnbanRequestState | null;
  unbanEligibilityResolved: boolean;
  channelID: string | undefined;
  appealStateSettled: boolean;
  coverDrawn: boolean;
}

export function selectBannedSurface(input: BannedSurfaceInput): BannedSurface {
  const { isCollaboratorBan, state, coverDrawn } = input;
  const cover: BannedCoverState = isCollaboratorBan
    ? { status: GENERIC, ctaKind: 'request' }
    : selectBannedCoverState(state, input.unbanEligibilityResolved);
  const ctaSheetView = bannedCoverSheetView(cover.ctaKind, isCollaboratorBan);
  // A ban from another channel leads to the info view, with the form ruled out by false, not left
  // undecided by null, whatever `state` holds.
  if (isCollaboratorBan) return { cover, ctaSheetView, appealFormAvailable: false, noteReportID: null };
  const last = state?.lastUnbanRequest;
  return {
    cover,
    ctaSheetView,
    appealFormAvailable:
      input.appealStateSettled || coverDrawn ? isAppealFormAvailable(cover, coverDrawn) : null,
    noteReportID: last?.status === 'DENIED' && last.resolverMessage && input.channelID ? last.id : null,
  };
}
