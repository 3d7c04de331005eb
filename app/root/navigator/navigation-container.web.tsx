// In a browser, each screen goes back by itself (`ScreenFocus`).
export { NavigationContainer } from '@react-navigation/native';
