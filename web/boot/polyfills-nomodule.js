// The pages are modules. No polyfill helps a browser without modules, so it only gets a message.
window.__showUnsupportedBrowser();
