import { Platform } from 'react-native';
import type { WebCookies } from '#app/platform';

export const phoneWebCookies: WebCookies = {
  async remove(names, { url, domain }) {
    const { default: cookies } = await import('@preeternal/react-native-cookie-manager');
    await Promise.all(
      names.flatMap((name) =>
        // Older Android web views can't remove a cookie by name; all of them can expire one.
        Platform.OS === 'android'
          ? cookies.set(url, { name, value: '', domain, path: '/', secure: true, maxAge: 0 })
          : [
              cookies.clearByName(url, name, { iosCookieStore: 'webKit' }),
              cookies.clearByName(url, name, { iosCookieStore: 'foundation' }),
            ],
      ),
    );
  },
};
