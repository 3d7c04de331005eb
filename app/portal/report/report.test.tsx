import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { refetchFailedQueries } from '#app/graphql';
import { subscribeReportedBlocks } from '#app/host';
import { backButton, createManualBackButton } from '#app/platform';
import {
  createTestGraphQLClient,
  createTestPlatform,
  type GraphQLAnswers,
  installFakeHost,
  installFakeWebView,
  renderWithProviders,
} from '#test/kit';
import { buildReportUrl, REPORT_WEBVIEW_URL, ReportWizard } from '.';
import { ReportPlaybackIssueSheet } from './playback-issue';
import './wizard-body';

const user = (id: string, more = {}) => ({ __typename: 'User', id, ...more });
const anchor = (types: string[]) => ({
  reportWizard: { reportableContent: types.map((type) => ({ id: type, type })) },
});
const failure = () => Promise.reject(new Error('offline'));

function openWizard(answers: GraphQLAnswers = {}) {
  const back = createManualBackButton();
  backButton.install(back);
  const webView = installFakeWebView();
  const { client, asked } = createTestGraphQLClient({
    ReportWizardTarget: { user: user('9', { login: 'mira' }) },
    ReportWizardContentTypeAnchor: anchor(['CHAT_REPORT']),
    BlockedUsers: { currentUser: user('1', { blockedUsers: [user('9')] }) },
    ...answers,
  });
  const owner = { onClose: vi.fn(), onTargetBlocked: vi.fn() };
  const wizard = (visible: boolean) => (
    <ReportWizard
      visible={visible}
      targetUserID="9"
      channelDisplayName="Mira"
      contentType="CHAT_REPORT"
      contentID="m1"
      {...owner}
    />
  );
  const { rerender } = renderWithProviders(wizard(true), { graphql: client });
  const blockedReads = () => asked.filter(({ operationName }) => operationName === 'BlockedUsers').length;
  const show = (visible: boolean) => rerender(wizard(visible));
  return { ...webView, ...owner, client, back, blockedReads, show };
}

it('buildReportUrl writes its pairs in order, encoded, and leaves empty ones out', () => {
  expect(buildReportUrl({ targetLogin: 'a&b', contentType: '', contentID: '' })).toBe(
    `${REPORT_WEBVIEW_URL}?channel-login=a%26b&contentType=`,
  );
  const all = {
    theme: 'dark',
    trackingContext: 'x y',
    mediaTimestamp: '1:02:05',
    channelID: '3',
    contentID: '2',
  };
  expect(buildReportUrl({ ...all, contentType: 'VOD_REPORT', targetLogin: 'orla' })).toBe(
    `${REPORT_WEBVIEW_URL}?channel-login=orla&contentType=VOD_REPORT&contentId=2&channel-id=3&media-timestamp=1%3A02%3A05&tracking-context=x%20y#theme=dark`,
  );
});

it('ReportWizard stays open after a report, closes once, and tells that the target was blocked', async () => {
  const notifyBlockedUsersChanged = vi.fn();
  installFakeHost({ VexoraRNContentPreferences: { notifyBlockedUsersChanged } });
  const { findPage, onClose, onTargetBlocked, back, blockedReads } = openWizard();
  const page = await findPage('channel-login=mira&contentType=CHAT_REPORT&contentId=m1#theme=dark');
  page.post('submit-report');
  expect([page.isOpen, onClose.mock.calls]).toEqual([true, []]);

  fireEvent.click(screen.getByTestId('report-wizard-close'));
  back.press();
  await waitFor(() => expect(onTargetBlocked.mock.calls).toEqual([['9']]));
  expect([onClose.mock.calls.length, blockedReads()]).toEqual([1, 1]);
  expect(notifyBlockedUsersChanged).toHaveBeenCalledOnce();
});

it('ReportWizard keeps what the viewer has written until they send it', async () => {
  const { findPage, pages, show } = openWizard();
  const scripts: (string | undefined)[] = [];
  const draft = { reasonID: 'spam', description: '</script> apples' };
  for (const [event, data] of [['report-draft', draft], ['submit-report'], ['webview-ready']] as const) {
    const page = await findPage();
    scripts.push(page.props.injectedJavaScriptBeforeContentLoaded);
    act(() => page.post(event, data));
    show(false);
    expect(pages.at(-1)?.isOpen).toBe(false);
    show(true);
  }
  expect(scripts.map((script) => script?.includes('apples'))).toEqual([false, true, false]);
});

it("ReportWizard gives its page the system's text size", async () => {
  const page = await openWizard().findPage();
  expect(page.props.injectedJavaScriptBeforeContentLoaded).toContain('text-size-adjust: 100% !important');
});

it.each([
  [
    'reports no block when the list holds others',
    { currentUser: user('1', { blockedUsers: [user('8')] }) },
    0,
  ],
  ['has the list read by whoever needs it when it can’t tell whether there is a block', failure, 1],
])('ReportWizard %s', async (_name, BlockedUsers, readsByOthers) => {
  const readList = vi.fn();
  subscribeReportedBlocks(readList);
  const { findPage, back, onTargetBlocked, blockedReads } = openWizard({ BlockedUsers });
  await findPage();
  back.press();
  await waitFor(() => expect(blockedReads()).toBe(1));
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  expect(onTargetBlocked).not.toHaveBeenCalled();
  expect(readList).toHaveBeenCalledTimes(readsByOthers);
});

it('ReportWizard leaves the page open while a failed check of the content is repeated', async () => {
  const ReportWizardContentTypeAnchor = vi.fn(failure);
  const { client, findPage, pages } = openWizard({ ReportWizardContentTypeAnchor });
  await findPage();
  await act(async () => refetchFailedQueries(client));
  expect(ReportWizardContentTypeAnchor).toHaveBeenCalledTimes(2);
  expect(pages.map(({ isOpen }) => isOpen)).toEqual([true]);
});

it('ReportWizard offers a retry after a failed lookup and after a failed page', async () => {
  const ReportWizardTarget = vi
    .fn(async () => ({ user: user('9', { login: 'mira' }) }))
    .mockImplementationOnce(failure);
  const { findPage, pages } = openWizard({ ReportWizardTarget, ReportWizardContentTypeAnchor: failure });
  fireEvent.click(await screen.findByText('Try again'));
  const page = await findPage();
  act(() => page.props.onError?.({ kind: 'load', url: page.url, description: 'offline' }));
  fireEvent.click(screen.getByText('Try again'));
  expect(pages.map(({ isOpen }) => isOpen)).toEqual([false, true]);
});

it.each([
  [{ ReportWizardTarget: { user: null } }, "We can't find this account."],
  [{ ReportWizardContentTypeAnchor: anchor([]) }, "This content can't be reported."],
])('ReportWizard says why there is no page: %#', async (answers, text) => {
  const { pages } = openWizard(answers);
  await screen.findByText(text);
  expect(pages).toEqual([]);
});

it('ReportPlaybackIssueSheet sends the chosen reason once, and thanks the viewer', async () => {
  const { platform, events } = createTestPlatform();
  const onClose = vi.fn();
  renderWithProviders(<ReportPlaybackIssueSheet visible onClose={onClose} channelId="3" />, { platform });
  fireEvent.click(await screen.findByText('Submit'));
  fireEvent.click(screen.getByText('Production issue'));
  fireEvent.click(screen.getByText('The video is completely black'));
  fireEvent.click(screen.getByText('Submit'));
  fireEvent.click(screen.getByText('Submit'));
  expect(events).toEqual([
    { event: 'playback_issue_report', properties: { reason: 'blackScreen', channel_id: '3' } },
  ]);
  expect(onClose).toHaveBeenCalledOnce();
  await screen.findByText('Thanks for your report');
});
