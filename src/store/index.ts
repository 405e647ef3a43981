/** What all pages share while the app runs. Nothing here is saved. */
import { defineStore } from 'pinia';
import { PICSERVER_ADDRESS, SERVER_ADDRESS } from '@/config';
import { getSystemInfo } from '@/platform/system';
import { deepCopy } from '@/utils/records';
import { setCommonUseDataToStorage } from '@/utils/shortcutStorage';
import { categoryList, createMenu, type commonUseData, type commonUseItem, type ShortcutType } from '@/utils/shortcuts';

/** What was done with a scanned code. */
export interface ScanRecord {
  id: string;
  code: string;
  name: string;
  type: string;
  operationType: '添加' | '删除';
  time: string;
}

const isScan = (record: object): record is ScanRecord => 'id' in record;

/** The scanning state of real in-stock and out-stock. */
const commonInstockReal = () => ({
  scanningRecord: [] as ScanRecord[],
});

export const useStore = defineStore('app', {
  state: () => ({
    sysinfo: getSystemInfo(),
    PICSERVER_ADDRESS,
    SERVER_ADDRESS,
    loginInfo: {} as object,
    commonUseData: null as commonUseData | null,
    AllUsedData: createMenu(),
    /** What was scanned onto shelf positions, by their ids. */
    stockProductMap: new Map<string, object[]>(),
    commonInstockReal: commonInstockReal(),
    /** Scanned codes that don't count, with the reason, until their user has seen them. */
    refusedCodes: new Map<string, string>(),
  }),

  getters: {
    GetindexUsed: state => state.commonUseData?.indexUsedData ?? [],
    GetsalesUsed: state => state.commonUseData?.salesUsedData ?? [],
    GetproduceUsed: state => state.commonUseData?.produceUsedData ?? [],
    GetpurchaseUsed: state => state.commonUseData?.purchaseUsedData ?? [],
    GetbaseUsed: state => state.commonUseData?.baseUsedData ?? [],
    GetwarehouseUsed: state => state.commonUseData?.warehouseUsedData ?? [],
    GetfinanceUsed: state => state.commonUseData?.financeUsedData ?? [],
    GetstatisticsUsed: state => state.commonUseData?.statisticsUsedData ?? [],
    GettransportationUsed: state => state.commonUseData?.transportationData ?? [],
    GetAllUsedData: state => state.AllUsedData,
    GetScanningRecord: state => state.commonInstockReal.scanningRecord,
  },

  actions: {
    setLoginInfo(record?: object) {
      if (record) this.loginInfo = record;
    },

    setCommonUseData(set: commonUseData) {
      this.commonUseData = deepCopy(set);
    },
    /** Moves a tile from its category to the end of home. */
    addindexUsed({ id, type }: { id: string; type: ShortcutType }) {
      const set = this.commonUseData;
      const list = categoryList[type];
      const tile = list && set?.[list].find(item => item.id === id);
      if (!set || !tile) return;
      set[list] = set[list].filter(item => item.id !== id);
      set.indexUsedData.push(tile);
    },
    /** Moves a home tile back to the end of its category. */
    removeindexUsed(id: string) {
      const set = this.commonUseData;
      const tile = set?.indexUsedData.find(item => item.id === id);
      if (!set || !tile) return;
      set[categoryList[tile.type]]?.push(tile);
      set.indexUsedData = set.indexUsedData.filter(item => item.id !== id);
    },
    sortindexUsed(list: commonUseItem[]) {
      if (this.commonUseData) this.commonUseData.indexUsedData = list;
    },
    updateindexUsed(list: commonUseItem[]) {
      this.sortindexUsed(list);
      if (this.commonUseData) setCommonUseDataToStorage(this.commonUseData);
    },

    /** Appends a scan; a record without members clears the list. */
    saveScanningRecord(record: ScanRecord | object) {
      if (isScan(record)) this.commonInstockReal.scanningRecord.push(record);
      else this.commonInstockReal.scanningRecord = [];
    },
  },
});
