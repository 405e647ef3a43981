/**
 * What the server's codes mean that several kinds of records have. Those of one kind alone are told beside its fields,
 * and the entries of dictionaries by their texts.
 */

/** Kinds of goods, and of the documents about them: `type`. */
export const [FINISHED, HALF_FINISHED, RAW, MOULDED] = ['0', '1', '2', '3'] as const;
export const goodsKinds = ['成品', '半成品', '原材料', '胶件'];
/** Products have records of another kind than materials. */
export const isProduct = (kind: string) => kind === FINISHED || kind === HALF_FINISHED;

/** Whether a document is audited: `status`, `auditStatus` or `state`. Some lists carry the text. */
export const auditStates: [string, string] = ['未审核', '已审核'];
export const [UNAUDITED, AUDITED] = ['0', '1'] as const;

/** `endStatus`. Some lists carry the text. */
export const endStates = ['未结束', '正常结束', '异常结束'];
/** Whether a document has come to its end, by itself or by hand. */
export const isEnded = (endStatus: unknown) =>
  endStates.slice(1).some((text, i) => endStatus === text || endStatus === String(i + 1));

/** Whom a quote is for: `isFormalCustomer`. */
export const [FORMAL, LEAD] = ['0', '1'] as const;

/** What people are there for: `moduleType`. Workshops stand among them. */
export const [DRIVERS, FOLLOWERS, SALESMEN, KEEPERS, WORKSHOPS, PURCHASERS] = ['2', '3', '4', '5', '6', '8'] as const;

/** Where goods come from, by the dictionary `sources`. */
export const [IN_HOUSE, OUTSOURCED, BOUGHT] = ['1', '2', '3'] as const;

/** How bills are settled, by the dictionary `settlement_mode`. */
export const [IN_ADVANCE, ON_DELIVERY, MONTHLY, PER_SHIPMENT] = ['1', '2', '3', '4'] as const;

/** Whom a lot of the stock is kept for, by the dictionary `WmsStock.CommonEnum`. */
export const [FOR_ORDER, FOR_ANYBODY, SCRAP, FOR_WORK] = ['0', '1', '2', '3'] as const;
