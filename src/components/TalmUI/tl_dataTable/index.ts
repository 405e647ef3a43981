/** All that a list page needs. */
export { default as tl_dataTable } from './tl_dataTable.vue';
export * from './card';
export * from './declaration';
export * from './searchFields';
export * from './toolBar';
