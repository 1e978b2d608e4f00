/**
 * Progress of one step: still to come, current, or done.
 */
export const StepStatus = {
  PENDING: 'pending',
  ACTIVE: 'active',
  COMPLETED: 'completed',
} as const;
export type StepStatus = (typeof StepStatus)[keyof typeof StepStatus];
