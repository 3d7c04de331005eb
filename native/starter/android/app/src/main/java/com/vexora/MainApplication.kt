package com.vexora

import android.app.Application
import android.content.res.Configuration
import android.os.LocaleList
import android.view.View
import com.facebook.react.PackageList
import com.facebook.react.ReactApplication
import com.facebook.react.ReactHost
import com.facebook.react.ReactNativeApplicationEntryPoint.loadReactNative
import com.facebook.react.defaults.DefaultReactHost.getDefaultReactHost
import com.facebook.react.modules.i18nmanager.I18nUtil

class MainApplication : Application(), ReactApplication {
  override val reactHost: ReactHost by lazy { getDefaultReactHost(this, PackageList(this).packages) }
  private lateinit var languages: LocaleList

  override fun onCreate() {
    super.onCreate()
    readLanguages(resources.configuration)
    loadReactNative(this)
  }

  // The script reads the phone's language when it starts, and Android keeps the process when that changes.
  override fun onConfigurationChanged(newConfig: Configuration) {
    super.onConfigurationChanged(newConfig)
    if (newConfig.locales == languages) return
    readLanguages(newConfig)
    reactHost.reload("The phone's language has changed")
  }

  private fun readLanguages(configuration: Configuration) {
    languages = configuration.locales
    // React Native doesn't find this out by itself.
    I18nUtil.instance.forceRTL(this, configuration.layoutDirection == View.LAYOUT_DIRECTION_RTL)
    // The bundle turns this off too, but on the first launch that comes too late for the first screen.
    I18nUtil.instance.swapLeftAndRightInRTL(this, false)
  }
}
