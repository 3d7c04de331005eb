import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { MemoryRouter } from 'react-router';
import { expect, it, vi } from 'vitest';
import { ModalRoot } from '#web/core-ui/modals';
import { ThemeRoot } from '#web/core-ui/theme';
import { getGraphQLClient, pageStore, promptSignIn } from '#web/platform';
import { loadPageWith, PageProviders, setUpPage } from '../../platform/testing';
import { ReportMenuItem } from '.';
import { REPORT_MENU_ITEM_QUERY } from './operations';
// Loaded on demand by the page. Imported here, so that they aren't compiled while a `findBy` waits.
import './prelogin-modal';
import './report-user-modal';
import './report-wizard';

vi.mock('#web/platform', async (original) => ({ ...(await original<object>()), promptSignIn: vi.fn() }));

const { service, idOf, records } = setUpPage();

async function pressSignedOut(country: string) {
  service().control('set-country', { country });
  loadPageWith({});
  const [channelID, onClick] = [idOf('orla'), vi.fn()];
  render(
    <MemoryRouter>
      <ThemeRoot theme="light">
        <ModalRoot>
          <ReportMenuItem channelID={channelID} onClick={onClick} />
        </ModalRoot>
      </ThemeRoot>
    </MemoryRouter>,
    { wrapper: PageProviders },
  );
  await waitFor(() =>
    expect(
      getGraphQLClient().readQuery({ query: REPORT_MENU_ITEM_QUERY, variables: { channelID } }),
    ).not.toBeNull(),
  );
  fireEvent.click(await screen.findByText('Report orla'));
  expect(onClick).toHaveBeenCalledOnce();
}

it('ReportMenuItem lets a visitor in the EU report without logging in', async () => {
  await pressSignedOut('NL');
  fireEvent.click(await screen.findByText('Report without logging in'));
  fireEvent.click(await screen.findByText('Impersonation'));
  fireEvent.click(screen.getByText('Send report'));
  await screen.findByText('Thanks for telling us');
  expect(records('report')).toMatchObject([{ targetID: idOf('orla'), isAnonymous: true }]);
});

it('ReportMenuItem asks a visitor elsewhere to log in', async () => {
  await pressSignedOut('US');
  expect(promptSignIn).toHaveBeenCalledWith('ReportChannel');
  expect(pageStore.getState().modal).toBeNull();
});
