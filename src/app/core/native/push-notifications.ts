import { type PermissionStatus, type PushNotificationsPlugin } from '@capacitor/push-notifications';
import { registerPlugin, WebPlugin } from '@capacitor/core';

/**
 * Replaces the plugin for push messages when the shop runs in a browser. The plugin has no code for browsers, which get
 * no push messages.
 */
class NoPushNotifications extends WebPlugin {
  async checkPermissions(): Promise<PermissionStatus> {
    return { receive: 'denied' };
  }

  async requestPermissions(): Promise<PermissionStatus> {
    return this.checkPermissions();
  }

  async register(): Promise<void> {
    throw this.unavailable('A browser gets no push messages');
  }
}

export const PushNotifications = registerPlugin<PushNotificationsPlugin>('PushNotifications', {
  web: () => new NoPushNotifications(),
});
