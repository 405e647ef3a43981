export {};

declare module '@/platform/pageTable' {
  /**
   * What addresses say to their pages. Who opens a page and the page itself take the names from here, and old links and
   * users' tiles carry them: they stay.
   */
  interface PageQuery {
    /** The record to show or to edit; of a picker, the one that is chosen already. */
    id?: string;
    /** Beside the `id`: a new record starts from that one. */
    copy?: string;
    /** The kind of the record, by its own codes. */
    type?: string;
    lockType?: string;
    /** The title of a page that serves several. */
    title?: string;
    formObjLabel?: string;
    /** What a scanned or shared link led to. */
    q?: string;

    /** A list looks for this text; or shows documents of any day. */
    find?: string;
    anyDay?: string;

    /** The document that a picker is opened for: what it has taken itself may be taken again. */
    billId?: string;
    billType?: string;
    rollBackBillId?: string;
    rollBackBillType?: string;
    /** Whose records are offered. */
    customerId?: string;
    currentSelectedCustomId?: string;
    currentSupplierId?: string;
    currentSelectedWmsSupplierId?: string;
    pdmTechnologyId?: string;
    /** What stands in the document already, by ids joined by ",". */
    excIds?: string;
    excludeIds?: string;
    /** Which rows of the stock are offered. */
    productId?: string;
    warehouseId?: string;
    warehouseType?: string;
    stockType?: string;
    stockNumTypes?: string;
    isLock?: string;
    /** Boxes go to another shelf: "1". */
    warehouseChange?: string;
    /** Goods are chosen for a quote that begins with them. */
    fromProType?: string;

    /** Categories of what, and what can be done with them. */
    productType?: string;
    onlySelectlastLevelNode?: string;
    readonly?: string;
    isOnlySelect?: string;

    /** Records that something is done with, by ids joined by ",": steps to report, or deliveries. */
    includeIds?: string;
    ids?: string;

    /** The tab of the list that a print was started from. */
    pageType?: string;
    printType?: string;
    printUrl?: string;
    printId?: string;
    billTypeValue?: string;
    templateId?: string;
    printerInfo?: string;
    /** The number that a printed code shows. */
    no?: string;
  }
}
