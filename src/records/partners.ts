/** Customers and suppliers. */
import type { Flag, Named } from './common';

/** A person at a customer's. */
export interface Person extends Named {
  tel: string;
  mobile: string;
  address: string;
}

export interface Customer extends Named {
  /** His number. */
  code: string;
  customerType?: Named;
  /** Salesman who looks after him. */
  dealBy?: Named;
  crmContacter?: Person;
  crmConsignee?: Person;
  address: string;
  /** A code of `settlement_mode`. */
  settlementMode: string;
  /** A code of `retreat_dot_law`: the least discount in per cent that his rebate allows. */
  retreatDotLaw: string;
  delFlag: Flag;
}
