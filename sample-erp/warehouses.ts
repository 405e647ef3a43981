/** Warehouses with their areas and shelf positions, and what pickers offer of them. */
import type { Named } from '../src/records/common';
import type { Area, Shelf, Warehouse } from '../src/records/stock';
import { Refusal, type Calls, type Context, type Fields } from './calls';
import type { Entity } from './entity';
import { codes, each, has, ignored, is, texts, type Filter } from './filters';
import { named } from './links';
import { list, listRows } from './lists';
import { change, recordCalls } from './records';

/** Ticked is "1"; what isn't ticked may also be empty. */
const ticked = (...names: (keyof Warehouse)[]) =>
  each<Warehouse>(names, (name: keyof Warehouse) => (row, value) => (row[name] === '1') === (value === '1'));

/** What a warehouse is there for, by the codes of the dictionary "suit_scope". */
const scopes = ['omScope', 'wmsScope', 'pdmScope'] as const;

/** In this type of warehouses, or in one below it; "0" is all. */
const isOfType: Filter<Warehouse> = ({ warehouseType }, id, { company }) => {
  const type = company.table('wmsWarehouseType').get(warehouseType?.id);
  // A warehouse of type 7 with the path "0,3" is found under 7 and under 3. The test for "0"
  // stands apart so that warehouses without a known type pass it, too.
  return id === '0' || [type?.id, ...(type?.pIds ?? '').split(',')].includes(id);
};

/** Why these warehouses and shelves must stay, if they must. */
function needed(places: Named[], { company }: Context): string | false {
  const ids = new Set(places.map(({ id }) => id));
  const lots = company.table('wmsStock').rows.filter(({ warehouse }) => ids.has(warehouse.id));
  // Number makes 0 of "0" and of an empty text, so neither counts as stock, while a negative
  // quantity does.
  if (lots.some(({ stockNum, numScrap, numBad }) => [stockNum, numScrap, numBad].some(Number))) return '中有库存';
  const inUse = named(company);
  return places.some(({ id }) => inUse.has(id)) && '已有业务单据';
}

/** The shelves of all areas, each a record of its own that stock and goods name. */
function keepShelves(warehouse: Warehouse, context: Context) {
  const { company } = context;
  const { id, name } = warehouse;
  const shelves = company.table('wmsPosition');
  // A new area gets its id here, before its shelves are stored, because each of them keeps it as
  // parentId. The shelves may come under either name; the stored form has them as children.
  const areas = (warehouse.childWarehouseList ?? []).map((area: Partial<Area>) => ({
    ...area,
    id: area.id || company.table('wmsArea').newId(),
    children: area.childWarehouseList ?? area.children ?? [],
  }));
  // A new shelf without an id only puts undefined into the set, which spares no stored shelf.
  const kept = new Set(areas.flatMap(({ children }) => children.map(shelf => shelf.id)));
  const gone = shelves.rows.filter(({ id: shelfId, rootParent }) => rootParent.id === id && !kept.has(shelfId));
  for (const shelf of gone) {
    // Every shelf that is gone is checked before the first is removed, so a refusal leaves the
    // table of shelves complete.
    const reason = needed([shelf], context);
    if (reason) throw new Refusal(`仓位“${shelf.name}”${reason}，不能删除`);
  }
  gone.forEach(shelf => shelves.remove(shelf));
  const stored = areas.map(({ id: parentId, name: area, remarks, children }): Omit<Area, 'childWarehouseList'> => ({
    id: parentId,
    name: area ?? '',
    remarks: remarks ?? '',
    children: children.map(sent => {
      // A known id keeps its record, and anything else becomes a new one with the next number. The
      // id is set again after the sent fields, which may hold an empty one.
      const shelf = shelves.get(sent.id) ?? shelves.add({ ...sent, no: shelves.number('CW') });
      // Empty parts drop out: warehouse "A", no area name and shelf "01" give "A-01".
      const wholeName = [name, area, sent.name].filter(Boolean).join('-');
      return Object.assign(shelf, sent, { id: shelf.id, parentId, wholeName, rootParent: { id, name } });
    }),
  }));
  // The stored areas carry their shelves only as children, hence the cast; shelvesOf relies on
  // that form.
  warehouse.childWarehouseList = stored as Area[];
}

export const warehouse: Entity<Warehouse> = {
  name: '仓库',
  table: 'wmsWarehouse',
  prefix: 'CK',
  required: { 'warehouseType.id': '仓库分类', name: '仓库名称' },
  links: { warehouseType: 'wmsWarehouseType', ownBy: 'crmConsignee' },
  filters: {
    ...codes('delFlag', 'ownBy.id'),
    ...texts('ownBy.name'),
    ...ticked('isNegativeStock', 'isScene', 'isConsign', 'isSample', 'considerNoCalNum'),
    // The code is the position in scopes: "1" asks for wmsScope. A number beyond the list names no
    // field and so finds nothing.
    suitScope: (row, code) => row[scopes[Number(code)]!] === '1',
    containTypeParentIds: isOfType,
  },
  complete: (record, context) => {
    record.wholeName = record.name;
    // Only a record without a state becomes one in use; saving doesn't bring back a cancelled one.
    record.delFlag ??= '0';
    // Runs on completion of the whole record, so that a new warehouse name also reaches the
    // wholeName and rootParent of its shelves.
    keepShelves(record, context);
  },
};

const shelvesOf = ({ childWarehouseList }: Warehouse): Shelf[] =>
  childWarehouseList.flatMap(({ children }) => children);

const inUse = (_fields: Fields, { company }: Context) =>
  company.table('wmsWarehouse').rows.filter(({ delFlag }) => delFlag === '0');

/**
 * Makes a reversed copy, so the table keeps its own order.
 */
const typeRows = ({ company }: Context) => company.table('wmsWarehouseType').rows.toReversed();

export const warehouseCalls: Calls = {
  ...recordCalls('/app/wms/wmsWarehouse', warehouse, { list: '', remove: '' }),
  // Only the archive's list names the state; pickers offer what is in use.
  '/app/wms/wmsWarehouse/listData': (fields, context) =>
    list(warehouse, { under: 'list' })('delFlag' in fields ? fields : { ...fields, delFlag: '0' }, context),
  '/app/wms/wmsWarehouse/cancel': change(warehouse, {
    verb: '注销',
    // The reason is a text if the record is refused and false if it may go on; replay below asks
    // for the opposite state.
    refuse: ({ delFlag }) => delFlag === '1' && '已注销',
    apply: records => records.forEach(each => (each.delFlag = '1')),
  }),
  '/app/wms/wmsWarehouse/replay': change(warehouse, {
    verb: '反注销',
    refuse: ({ delFlag }) => delFlag !== '1' && '未注销',
    apply: records => records.forEach(each => (each.delFlag = '0')),
  }),
  '/app/wms/wmsWarehouse/delete': change(warehouse, {
    verb: '删除',
    // The state is asked first, then stock and documents, for the warehouse together with all its
    // shelves.
    refuse: (record, context) => (record.delFlag === '1' ? '已注销' : needed([record, ...shelvesOf(record)], context)),
    apply: (records, context) => {
      for (const record of records) {
        // Shelves are rows of a table of their own and have to go with the warehouse, or their
        // rootParent would name one that no longer exists.
        for (const shelf of shelvesOf(record)) context.company.table('wmsPosition').remove(shelf);
        context.company.table('wmsWarehouse').remove(record);
      }
    },
  }),

  '/app/wms/wmsWarehouse/getWarehouseTypeList': (_fields, context) => ({ data: typeRows(context) }),
  '/app/wms/wmsWarehouse/getWarehouseWithType': (fields, context) => {
    // The later key wins, so isConsign is compared by this filter here and not by the one made
    // with ticked.
    const rows = listRows(inUse, { filters: { ...warehouse.filters, isConsign: is('isConsign') } });
    const { data, lastPage } = rows(fields, context) as { data: Warehouse[]; lastPage: boolean };
    // Groups only the warehouses in the data of this reply. A type that has none among them is
    // left out below, and lastPage is handed on as it came.
    const ofType = (type: Named) => data.filter(each => each.warehouseType?.id === type.id);
    const types = typeRows(context).map(type => ({ id: type.id, name: type.name, warehouseList: ofType(type) }));
    return { data: types.filter(type => type.warehouseList.length), lastPage };
  },
  '/app/wms/wmsWarehouse/getDetail': listRows((fields, context) => inUse(fields, context).flatMap(shelvesOf), {
    under: 'list',
    filters: {
      keywords: has('wholeName', 'no'),
      // A shelf has no type itself, so its warehouse is looked up. The lookup counts on
      // rootParent, which keepShelves writes, and on shelves being removed along with their
      // warehouse.
      warehouseTypeId: ({ rootParent }, id, context) =>
        isOfType(context.company.table('wmsWarehouse').get(rootParent.id)!, id, context),
      ...ignored('showCatagory'),
    },
  }),
};
