import { type AnalyticsReporterService } from '@app/core/analytics/analytics-reporter.service';
import { type StartupService } from '@app/shell/app/startup.service';

/** Switches the reporter on with each account that the branch names. Must listen before the start publishes the first. */
export const analyticsInitializerFactory = (startup: StartupService, reporter: AnalyticsReporterService): void => {
  startup.gaTag$.subscribe((tag) => {
    if (tag) reporter.start(tag);
    else console.error('Google analytics tag is not found');
  });
};
