import { type AnalyticsReporterService } from '@app/core/analytics/analytics-reporter.service';
import { type StartupService } from '@app/shell/app/startup.service';

/**
 * Starts the analytics reports with the supermarket's analytics account. Call this before `asyncStartup()`: `gaTag$`
 * doesn't repeat the account for late subscribers.
 */
export const analyticsInitializerFactory = (startup: StartupService, reporter: AnalyticsReporterService): void => {
  startup.gaTag$.subscribe((tag) => {
    if (tag) reporter.start(tag);
    else console.error('Google analytics tag is not found');
  });
};
