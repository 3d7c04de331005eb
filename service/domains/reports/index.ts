import { escapeHtml, sendPage } from '../../http';
import type { Domain } from '../../part';

const REASONS = ['Spam', 'Harassment', 'Hateful conduct', 'Something else'];

/** The page that takes complaints. Nobody reads them. */
export const reports: Domain = {
  title: 'Reports',
  pages: {
    '/wv/report'({ request, response, url: { searchParams } }) {
      if (request.method === 'POST')
        return sendPage(response, 'Report', '<h1>Thank you</h1><p>We will look into it.</p>');
      const login = escapeHtml(searchParams.get('channel-login') ?? '');
      const reasons = REASONS.map(
        (reason) =>
          `<p><label><input type="radio" name="reason" value="${reason}" required> ${reason}</label></p>`,
      ).join('');
      const form = `<form method="post" action="/wv/report">${reasons}<button>Report</button></form>`;
      return sendPage(response, 'Report', `<h1>What did ${login} do?</h1>${form}`);
    },
  },
};
