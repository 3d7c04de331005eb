// The pages are modules, which no polyfill makes a browser run: all that is left is to say so.
window.__showUnsupportedBrowser();
