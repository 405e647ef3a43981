/** The company's own people. */
import type { Code, Named } from './common';

/** Someone whom documents name. The server keeps workshops among the people, and calls them all `crmConsignee`. */
export interface Employee extends Named {
  /** Why he is there: see `roles`. */
  moduleType: Code;
  tel: string;
  mobile: string;
  remarks: string;
}
