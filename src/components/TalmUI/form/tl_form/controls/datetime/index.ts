import type { dateBounds } from '../../../formDataTime/dateKinds';
import formDataTime from '../../../formDataTime/formDataTime.vue';
import type { controlKind } from '../../types';

declare module '../../types' {
  interface fieldKinds {
    /**
     * A date or a time. `type`: 1 to the minute (unless given), 2 a day, 3 a month, 4 hour and minute, 5 to the
     * second, 6 minute and second, 7 day and time to the second, 8 to the hour.
     */
    datetime: dateBounds & {
      /** Where the wheels stand while there is no value. */
      setDateTime?: string;
      /** The field of the same form whose day comes first. */
      notBefore?: string;
      /** Warns of a moment that lies ahead. */
      formerData?: boolean;
    };
  }
}

export default { component: formDataTime } satisfies controlKind;
