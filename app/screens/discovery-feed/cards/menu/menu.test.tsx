import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { clipEdge } from '../../testing/edges';
import { useFeedItemSheets } from './item-sheets';
import { parseModelTrackingId } from './model-tracking';
import { buildRecFeedbackItem, buildRecFeedbackProperties } from './rec-feedback';
import {
  FeedStaffDebugProvider,
  formatStaffDebugInfo,
  type StaffDebugSource,
  useStaffDebugInfoGetter,
} from './staff-debug';

it('useFeedItemSheets: opens a follow-up after the menu has closed, and runs whileFollowUp meanwhile', () => {
  const release = vi.fn();
  const whileFollowUp = vi.fn(() => release);
  const { result } = renderHook(() => {
    const [visible, setVisible] = useState(true);
    const sheets = useFeedItemSheets(whileFollowUp, { visible, onClose: () => setVisible(false) });
    return { ...sheets, visible, openMenu: () => setVisible(true) };
  });
  const state = () => [
    result.current.visible,
    result.current.reportOpen,
    whileFollowUp.mock.calls.length - release.mock.calls.length,
  ];

  expect(state()).toEqual([true, false, 0]);
  act(() => result.current.setReportOpen((isOpen) => !isOpen));
  expect(state()).toEqual([false, false, 1]);
  act(() => result.current.onOverflowClosed());
  expect(state()).toEqual([false, true, 1]);
  act(() => result.current.openMenu());
  expect(state()).toEqual([true, false, 0]);
});

it('buildRecFeedbackProperties: defaults the page by type, and omits an absent reason', () => {
  const pageOf = (type: string, trackingLocation?: string) =>
    buildRecFeedbackProperties(
      buildRecFeedbackItem(type, { broadcaster: { id: '1' }, trackingLocation }),
      'submit',
    ).item_page;
  expect([pageOf('stream'), pageOf('vod'), pageOf('stream', 'browse')]).toEqual([
    'home#live_feed',
    'home#clips_feed',
    'browse',
  ]);
  expect(Object.values(buildRecFeedbackProperties(null, 'submit'))).toEqual([
    ...Array(6).fill(null),
    'submit',
  ]);
});

it.each([
  ['r1:g1:MF|m:RK|3', { response_id: 'r1', item_generation_id: 'g1', model_family: 'm', rank: 3 }],
  ['UNK:g:CRK|-1:RF|UNK:ZZ|x', { item_generation_id: 'g' }],
  ['::RK|12abc:CRK|abc:BL|a:BL|b|c', { rank: 12, blender_id: 'b' }],
  ['r:g', null],
  ['r:g:RK|1:MF', null],
  [undefined, null],
])('parseModelTrackingId(%s)', (id, expected) => {
  const parsed = parseModelTrackingId(id);
  expect(parsed && Object.fromEntries(Object.entries(parsed).filter(([, value]) => value !== null))).toEqual(
    expected,
  );
});

it('useStaffDebugInfoGetter: reads the source at the time of the copy, and formats gaps as null', () => {
  let focusId = 'first';
  const source: StaffDebugSource = {
    userId: '43',
    getEnvironment: () => ({ locale: 'en' }),
    getFeedSessionId: () => 'session',
    getItemRequestId: () => 'request',
    getFeedFocusId: () => focusId,
    getPlaySessionId: () => undefined,
    getRowPosition: () => 0,
    getRowName: () => 'all',
  };
  const getterOf = (value: StaffDebugSource | null) =>
    renderHook(
      () =>
        useStaffDebugInfoGetter(
          clipEdge(1, { slug: '' }),
          () => 'item',
          () => 4,
        ),
      {
        wrapper: ({ children }) => <FeedStaffDebugProvider value={value}>{children}</FeedStaffDebugProvider>,
      },
    ).result.current;
  expect(getterOf(null)).toBeUndefined();

  const getInfo = getterOf(source);
  focusId = 'second';
  expect(JSON.parse(formatStaffDebugInfo(getInfo?.()))).toMatchObject({
    feed_focus_id: 'second',
    content_type: 'clip',
    channel_id: '1',
    is_following: false,
    clip_slug: null,
    item_position: 4,
    device: null,
  });
});
