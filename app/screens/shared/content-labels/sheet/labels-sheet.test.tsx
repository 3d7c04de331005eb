import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { endpoints, links } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { FeedContentLabelsSheet } from '.';

const LABELS = ['Gambling', '', null, 'Violence'].map((localizedName, id) => ({
  id: `${id}`,
  localizedName,
}));

function Sheet() {
  const [visible, setVisible] = useState(true);
  return (
    <FeedContentLabelsSheet
      visible={visible}
      onClose={() => setVisible(false)}
      contentLabels={LABELS}
      channelDisplayName="Orla"
    />
  );
}

it('FeedContentLabelsSheet: lists the named labels, and opens the settings once it has closed', async () => {
  const openURL = vi.fn(async () => {});
  links.install({ openURL });
  renderWithProviders(<Sheet />);
  screen.getByText("Orla's content is intended for certain audiences");
  screen.getByText('May contain: Gambling, Violence');
  fireEvent.click(screen.getByText('Manage Content Settings'));
  await waitFor(() =>
    expect(openURL).toHaveBeenCalledWith(`${endpoints().site}/settings/content-preferences`),
  );
  expect(screen.queryByTestId('content-labels-sheet')).toBeNull();
});
