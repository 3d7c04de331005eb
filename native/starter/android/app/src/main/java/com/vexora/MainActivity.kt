package com.vexora

import android.content.res.Configuration
import android.os.Build
import android.os.Bundle
import android.view.View
import androidx.core.view.ViewCompat
import androidx.core.view.WindowCompat
import androidx.core.view.WindowInsetsCompat
import androidx.lifecycle.Lifecycle
import com.facebook.react.ReactActivity
import com.facebook.react.ReactActivityDelegate
import com.facebook.react.bridge.LifecycleEventListener
import com.facebook.react.uimanager.UIManagerHelper
import com.facebook.react.uimanager.common.UIManagerType
import com.swmansion.rnscreens.fragment.restoration.RNScreensFragmentFactory

class MainActivity : ReactActivity() {
  override fun getMainComponentName() = "VexoraRN"

  override fun createReactActivityDelegate(): ReactActivityDelegate =
    object : ReactActivityDelegate(this, mainComponentName) {
      // For crash reports and analytics.
      override fun getLaunchOptions() = Bundle().apply {
        putString("appVersion", BuildConfig.VERSION_NAME)
        putString("appBuild", BuildConfig.VERSION_CODE.toString())
      }
    }

  override fun onCreate(savedInstanceState: Bundle?) {
    // Without this, the app crashes when a viewer returns after Android has ended it in the background.
    supportFragmentManager.fragmentFactory = RNScreensFragmentFactory()
    super.onCreate(savedInstanceState)
    // The script outlives the activity, and React Native tells it of a new theme only when that comes amid an activity's life.
    reactHost?.onConfigurationChanged(this)
    // Chat's text field stays above the keyboard.
    ViewCompat.setOnApplyWindowInsetsListener(findViewById<View>(android.R.id.content)) { view, insets ->
      view.setPadding(0, 0, 0, insets.getInsets(WindowInsetsCompat.Type.ime()).bottom)
      insets
    }
  }

  // React Native updates no views of a paused activity. In picture-in-picture it is paused, but seen: the small window would show
  // a part of what the whole screen had, and not the video alone.
  private fun updateViews(isOn: Boolean) {
    val context = reactHost?.currentReactContext ?: return
    val views = UIManagerHelper.getUIManager(context, UIManagerType.FABRIC) as? LifecycleEventListener
    if (isOn) views?.onHostResume() else views?.onHostPause()
  }

  override fun onPause() {
    super.onPause()
    if (isInPictureInPictureMode) updateViews(true)
  }

  // This can come before `onPause` or after it, and at the end before `onResume` or after it.
  override fun onPictureInPictureModeChanged(isInPictureInPictureMode: Boolean, newConfig: Configuration) {
    super.onPictureInPictureModeChanged(isInPictureInPictureMode, newConfig)
    updateViews(isInPictureInPictureMode || lifecycle.currentState == Lifecycle.State.RESUMED)
  }

  // React Native chooses the colours of the navigation bar when the activity starts, and the theme can change in the evening.
  override fun onConfigurationChanged(newConfig: Configuration) {
    super.onConfigurationChanged(newConfig)
    // Older versions get a bar whose colour goes with its buttons.
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return
    val isDark = newConfig.uiMode and Configuration.UI_MODE_NIGHT_MASK == Configuration.UI_MODE_NIGHT_YES
    WindowCompat.getInsetsController(window, window.decorView).isAppearanceLightNavigationBars = !isDark
  }
}
