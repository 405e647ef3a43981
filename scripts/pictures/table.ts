/** Which icon stands behind each picture of the app. */
import { readFileSync } from 'node:fs';
import type { Picture } from './draw';

/**
 * The stylesheet is read once, when this module loads, and its address is taken from this module
 * rather than from the working directory. A colour changed there reaches the pictures with the
 * next drawing.
 */
const theme = readFileSync(new URL('../../src/styles/theme.css', import.meta.url), 'utf8');
/**
 * Gives the hex value of a custom property such as `--accent: #…`, with exactly one space after
 * the colon. The colon in the pattern keeps `accent` from matching `--accent-soft`. When a
 * property is declared more than once, the first declaration counts. A property that is missing,
 * or written as `rgb()` or `var()`, gives no match; the `!` only quiets the types, so loading this
 * module throws before a picture is written.
 */
const color = (name: string) => theme.match(new RegExp(`--${name}: (#\\w+)`))![1]!;

const accent = color('accent');
/**
 * Ground of the delivery photo. JPEG has no transparency, so that picture needs a ground of its
 * own.
 */
const accentSoft = color('accent-soft');
/**
 * Default of `icon` below: a picture that names no colour is drawn in this one.
 */
const ink = color('text-soft');
const hint = color('text-hint');
const danger = color('danger');
const success = color('success');
/**
 * Fixed here and not read from the theme, so a change of the stylesheet leaves it as it is.
 */
const faint = '#a9b4c2';
/**
 * Serves both as a ground, behind the missing picture, and as the colour of a filled circle.
 */
const pale = color('page');

/**
 * The parameter `color` hides the function of that name in here. Whatever `rest` leaves out falls
 * to the defaults of `svg`: `icon('edit')` becomes 96 by 96 pixels, where one unit of the icon's
 * 24 is 4 pixels and the stroke of 1.75 is 7 pixels wide.
 */
const icon = (name: string, color = ink, rest: Partial<Picture> = {}): Picture => ({ icon: name, color, ...rest });

/**
 * Puts the folder in front of each name, so that the result can be spread into one flat table. A
 * name may hold folders itself: `common/add.svg` below `a/b` becomes `a/b/common/add.svg`.
 */
const below = (folder: string, pictures: Record<string, Picture>) =>
  Object.fromEntries(Object.entries(pictures).map(([name, picture]) => [`${folder}/${name}`, picture]));

/**
 * Two pictures for one tab: `tab('homePage', 'home')` gives `homePage.png` with the outline and
 * `selectedHomePage.png` with the solid form. The icon must therefore exist in both forms, or
 * reading its file throws.
 */
const tab = (file: string, name: string) => ({
  [`${file}.png`]: icon(name, hint),
  [`selected${file.charAt(0).toUpperCase()}${file.slice(1)}.png`]: icon(`filled/${name}`, accent),
});

/** Shown in place of a picture that is missing. */
const noPicture = icon('photo', faint, { width: 200, scale: 0.4, stroke: 1.5, back: pale });
/**
 * A sheet higher than wide. The scale goes by the shorter side: 80 × 1.35 / 24 makes a unit of 4.5
 * pixels and a frame of 108. That fits the height of 110 but reaches 14 pixels past the left and
 * the right edge, so only icons whose shapes keep between about 3.1 and 20.9 of the 24 units
 * across stay whole.
 */
const paper = (name: string, color: string) => icon(name, color, { width: 80, height: 110, scale: 1.35, stroke: 1.25 });
/**
 * The place becomes part of the icon's name, so the set must have a solid hexagon with that
 * number.
 */
const medal = (place: number, color: string) => icon(`filled/hexagon-number-${place}`, color, { width: 48 });

/** The functions of the home menus, by the last part of their page's address. */
const functionIcons = {
  crmQuoteList: 'file-dollar',
  omOrderList: 'truck-delivery',
  omContractList: 'file-text',
  omReturnOrderList: 'truck-return',
  saleReport: 'chart-bar',
  wmsPurchaseList: 'shopping-cart',
  wmsPurchaseInList: 'shopping-cart-down',
  wmsPurchaseCancelList: 'shopping-cart-x',
  purchaseReport: 'chart-line',
  mesDispatchWorkList: 'user-cog',
  mesOrderWorkList: 'clipboard-check',
  pdmWorkFlowCardRawList: 'route',
  mesSmallWorkDetailList: 'hammer',
  crmCustomerList: 'users',
  wmsSupplierList: 'building-factory-2',
  wmsWarehouseList: 'building-warehouse',
  wmsBarcodeList: 'barcode',
  outStockList: 'package-export',
  inStockList: 'package-import',
  wmsAdjustStockList: 'checklist',
  wmsMoveStockList: 'transfer',
  index: 'building-warehouse',
  wmsUpdateStockList: 'replace',
  wmsLockStockList: 'lock',
  fiCashierList: 'cash',
  wmsReport: 'chart-pie',
  supplierStatement: 'receipt',
  customerStatement: 'receipt-2',
  revenueReport: 'coins',
  OrderOrReturnAmtReport: 'presentation-analytics',
  transferReport: 'arrows-exchange',
  inventoryReport: 'clipboard-data',
  wmsStockJournalList: 'history',
  costAmtReport: 'report-money',
  customerOrderRank: 'trophy',
  statisticsReport: 'chart-histogram',
  saleAnalysisReport: 'chart-donut',
  saleTrendReport: 'trending-up',
  carryList: 'truck',
  pick: 'shopping-bag',
  container: 'truck-loading',
  carryReport: 'list-details',
  pickReport: 'list-details',
  containerReport: 'list-details',
  listForTmsCarryAddressDetailReport: 'report-money',
  tmsCar: 'car',
  tmsCarModel: 'car-suv',
  tmsDriver: 'steering-wheel',
};

/** The app's own mark, on the ground that a phone's home screen cuts to shape. */
export const mark: Picture = icon('package', '#ffffff', { width: 512, scale: 0.6, stroke: 1.5, back: accent });

/**
 * Keys are paths below `public/`, and the ending chooses how a picture is written; one other than
 * svg, png or jpg stops the run. A key given twice silently takes the later picture. The maskable
 * mark is smaller because a phone may cut it to a circle of 80% of the width, a radius of 205
 * pixels: at scale 0.5 the corners of the icon's frame lie 181 pixels from the centre, at 0.6 they
 * would lie 217. Pictures with `byName` have to stay SVG, since their choice by name depends on
 * the address.
 */
export const pictures: Record<string, Picture> = {
  ...below('icons', {
    'favicon.svg': { ...mark, width: 64, round: 0.22 },
    'icon-192.png': { ...mark, width: 192, round: 0.22 },
    'icon-512.png': { ...mark, round: 0.22 },
    'maskable-512.png': { ...mark, scale: 0.5 },
    'apple-touch-icon.png': { ...mark, width: 180 },
  }),
  ...below('static/images/tabbar', {
    ...tab('homePage', 'home'),
    ...tab('product', 'package'),
    ...tab('statistics', 'chart-pie'),
    ...tab('mySelf', 'user'),
  }),
  ...below('static/images/homePage/index', {
    'quickCollection.png': icon('cash-register', accent),
    'salesBiling.png': icon('file-invoice', accent),
    'historicalDocuments.svg': icon('history', accent),
    'edit.svg': icon('edit'),
    'common/tempCommon.svg': icon('file-text', '#ffffff', { stroke: 2, byName: functionIcons }),
    'common/allCommon.svg': icon('layout-grid'),
    'common/settingBack1.svg': icon('filled/circle', pale),
    'common/settingBack2.svg': icon('settings'),
    // Named by the list that a tile leaves or joins: on the home list it is the mark that takes a tile off.
    'common/add.svg': icon('filled/circle-minus', danger),
    'common/remove.svg': icon('filled/circle-plus', accent),
  }),
  ...below('static/images/homePage/crmQuote', {
    'companyIcon.png': icon('building', accent),
    'default.svg': icon('filled/caret-up-down', accent),
    'asc.svg': icon('filled/caret-up', accent),
    'desc.svg': icon('filled/caret-down', accent),
  }),
  'static/images/app/pic_null.png': noPicture,
  ...below('static/images/public', {
    'pic_null.png': noPicture,
    'noImg.png': noPicture,
    'noData.png': icon('clipboard-list', faint, { width: 240, scale: 0.85, stroke: 1 }),
    'leftDrawer.svg': icon('filter'),
    'settingIcon.png': icon('settings'),
    'downIcon.png': icon('chevron-down'),
    'pull-down.svg': icon('chevron-down'),
    'printIcon.png': icon('printer', accent),
    'collapse2.png': icon('square-minus'),
    'expand2.png': icon('square-plus'),
    'wordIcon.png': paper('file-type-doc', '#2b66c4'),
    'pdfIcon.png': paper('file-type-pdf', danger),
    'excelIcon.png': paper('file-type-xls', success),
    'txtIcon.png': paper('file-type-txt', ink),
    'login-pedding.png': icon('device-desktop-question', accent, { width: 240, stroke: 1.25 }),
    'login-fulfilled.png': icon('device-desktop-check', success, { width: 240, stroke: 1.25 }),
    'login-rejected.png': icon('device-desktop-x', danger, { width: 240, stroke: 1.25 }),
    'appleLogin.png': icon('filled/brand-apple', '#ffffff', { scale: 0.6, back: '#111111', round: 0.5 }),
    'icon_weixin.png': icon('brand-wechat', '#ffffff', { scale: 0.6, back: '#07b35a', round: 0.5 }),
    'icon_pengyouquan.png': icon('aperture', '#ffffff', { scale: 0.6, back: '#07b35a', round: 0.5 }),
  }),
  ...below('static/images/statistics', {
    'index/accountBook.svg': icon('notebook', '#ffffff', { scale: 0.65, back: accent, round: 0.25 }),
    'tempPublic.svg': icon('report-analytics', accent, { byName: functionIcons }),
    'leftDrawerBlue.svg': icon('filter', accent),
    'leftDrawerGray.svg': icon('filter'),
    'quanping_o.svg': icon('maximize'),
    'quxiaoquanping_o.svg': icon('minimize'),
    'top1.svg': medal(1, '#e0a100'),
    'top2.svg': medal(2, '#93a1b1'),
    'top3.svg': medal(3, '#c07a45'),
  }),
  ...below('static/wechatcommon/images/drawable-xhdpi', {
    'my_icon_gender_default.png': icon('gender-bigender', accent),
    'my_icon_workyears_default.png': icon('calendar-time', accent),
    'my_icon_position_default.png': icon('briefcase', accent),
    'my_icon_accommodation_default.png': icon('bed', accent),
    'my_icon_address_default.png': icon('map-pin', accent),
    'my_icon_file_default.png': icon('file-certificate', accent),
    'my_icon_about_default.png': icon('settings', accent),
    'my_icon_path_default.png': icon('chevron-right', faint),
  }),
  ...below('static/components/treeview', {
    'folder.svg': icon('folder', '#d99a1c'),
    'folderOpen.svg': icon('folder-open', '#d99a1c'),
    'page.svg': icon('file-code'),
    'script.svg': icon('file-type-js'),
    'style.svg': icon('file-type-css'),
    'data.svg': icon('braces'),
  }),
  ...below('subPackageD/static/images/delivery', {
    'car.jpg': icon('truck', accent, { width: 750, height: 360, scale: 0.85, stroke: 1, back: accentSoft }),
    'carModel.png': icon('truck', accent, { width: 320, height: 200, stroke: 1 }),
    'modelview-bianji.png': icon('edit'),
    'lahuoche.png': icon('truck', accent),
  }),
};
