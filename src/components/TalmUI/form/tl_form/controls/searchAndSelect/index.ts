import type { AnyRecord } from '@/records/fields';
import type { ListCall } from '@/components/TalmUI/list/paging/usePaging';
import type { pickerParams } from '../../parts/pickRecord';
import type { controlKind, fieldOf } from '../../types';
import searchAndSelect from './searchAndSelect.vue';

declare module '../../types' {
  interface fieldKinds {
    /** A record found by typing, or on its picker page. */
    searchAndSelect: {
      extParams: pickerParams & {
        /** Gets `searchName` and `keywords`, both the typed text, and the page wanted. */
        apiFunction: ListCall<AnyRecord>;
        /** Further fields of every search. */
        queryBody?: object;
        /** Called for every key of a found row: gives another value for it, or `{ newKey, value }` to add one. */
        specialFormatFun?: (row: any, key: string) => any;
        /** No way to the picker page beside the input. */
        noJumpTo?: boolean;
        /** `no` stands before the name. */
        showProNo?: boolean;
      };
    };
  }
}

export default {
  component: searchAndSelect,
  clear: (field: fieldOf<'searchAndSelect'>) => (field.valueId = ''),
} satisfies controlKind;
