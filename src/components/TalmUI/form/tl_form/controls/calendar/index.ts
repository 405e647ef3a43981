import type { controlKind } from '../../types';
import calendar from './calendar.vue';

declare module '../../types' {
  interface fieldKinds {
    /** A day of the month, chosen in a calendar, between two texts. */
    calendar: {
      beforeFormLabel?: string;
      afterFormLabel?: string;
      calendarTitle?: string;
      /** The date on which the calendar opens. */
      defaultValue?: string;
    };
  }
}

export default { component: calendar, isBare: true } satisfies controlKind;
