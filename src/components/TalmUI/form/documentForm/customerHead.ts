/** The customer at the head of a document, and what the choice of one fills in: people, phones, address, salesman. */
import { watch } from 'vue';
import { withDictionaries } from '@/api/dictionaries';
import { getContacterList, getConsigneeList } from '@/api/om';
import { pickers } from '@/components/TalmUI/picker/pickers';
import { usePage } from '@/platform/pageStack';
import type { Named } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Customer, TitledPerson } from '@/records/partners';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { hideLoading, showLoading } from '@/utils/pageFeedback';
import { linked } from '@/utils/records';
import { holdSubmit } from '../pageFormFooter/holds';
import type { fieldObj, fieldOf } from '../tl_form/types';
import type { option } from '../tl_form/controls/picker';
import { choiceOf, fieldsByName } from '../tl_form/values';
import { customerSearch } from './partners';

/** Found by typing or on the picker page, leads excepted. */
export const customerField = () =>
  ({
    name: 'customer.name' as const,
    label: '客户',
    tag: 'searchAndSelect',
    required: true,
    type: customerSearch.type,
    extParams: { ...customerSearch.extParams, pageParams: { type: '1' } },
  }) satisfies fieldObj;

export const salesmanField = () =>
  ({
    name: 'dealBy.name' as const,
    label: '业务员',
    tag: 'jumpSelectPage',
    extParams: pickers.salesman,
  }) satisfies fieldObj;

const LAWS = 'retreat_dot_law';
/** The least discount in per cent that the customer's rebate allows; empty when there is no such rule. */
export const lawOf = ({ retreatDotLaw }: Partly<Customer>) =>
  getTargetDictTypeName(LAWS, retreatDotLaw).replace('%', '');

const people = {
  联系人: { call: getContacterList, of: 'crmContacter' },
  收货人: { call: getConsigneeList, of: 'crmConsignee' },
} as const;
type Title = keyof typeof people;

const optionOf = (text: string, value: string) => ({ text, value });

/** One of the customer's people, who stays chosen when the server's list lacks him. */
export const personField = <Name extends string>(
  name: Name,
  label: Title,
  id = '',
  text = '',
): fieldOf<'picker'> & { name: Name } => ({
  name,
  label,
  tag: 'picker',
  value: id,
  array: id ? [optionOf(text, id)] : [],
});

/** The name of the chosen person. */
export const personIn = ({ array = [], value }: { array?: Partial<option>[]; value?: unknown }) =>
  array.find(option => option.value === value)?.text ?? '';

/** The fields that a customer fills in, by their names; a document has those that it needs. */
export interface CustomerFields<Name extends string = string> {
  联系人?: { person: Name; phone: Name };
  收货人?: { person: Name; phone: Name };
  address?: Name;
  /** The phone of a person who is chosen by hand comes along. */
  isPhoneFollowing?: boolean;
}

/** What the form holds of its customer. */
interface CustomerContent {
  head: fieldObj[];
  more?: fieldObj[];
  /** The chosen customer; `{}` for none. */
  customer: Partly<Customer>;
}

/** Whether another customer was chosen at the head, or none. */
export const isOtherCustomer = ({ name }: fieldObj, chosen: Partly<Named> | null, { customer }: CustomerContent) =>
  name === 'customer.name' && (chosen?.id ?? '') !== (customer.id ?? '');

/** Gives the function that hears of changed fields; `changed` runs when there is another customer. */
export function useCustomer(content: () => CustomerContent, names: CustomerFields, changed: () => void) {
  const page = usePage();
  const titles = (['联系人', '收货人'] as const).filter(title => names[title]);
  const fieldsOf = ({ head, more = [] }: CustomerContent) => fieldsByName([...head, ...more]);
  /** Whose people were asked for last, and what is still on its way. */
  let asked = { of: {} as CustomerContent, id: '', waiting: new Set<string>(), isLost: false };

  function lookUp(ended = () => {}) {
    const current = content();
    const { id = '', retreatDotLaw } = current.customer;
    if (asked.of === current && asked.id === id && !asked.isLost) return;
    if (asked.waiting.size) hideLoading(page);
    const wanted = id ? titles : [];
    const own = (asked = { of: current, id, waiting: new Set<string>(wanted), isLost: false });
    // Goods that are added start with the discount that his rebate allows.
    if (retreatDotLaw) own.waiting.add(LAWS);
    if (own.waiting.size) showLoading(page);
    function came(what: string) {
      own.waiting.delete(what);
      if (own.waiting.size) return;
      if (own === asked) hideLoading(page);
      ended();
    }
    if (retreatDotLaw) withDictionaries([LAWS], () => came(LAWS));
    for (const title of wanted) {
      const arrived = (rows: TitledPerson[], isLost = false) => {
        came(title);
        // An answer about an earlier customer.
        if (own !== asked) return;
        const { person, phone } = names[title]!;
        const { [person]: field, [phone]: phoneField } = fieldsOf(current);
        const options = rows.map(row => ({ ...row, ...optionOf(row[title] ?? '', row.id) }));
        const known = [...options, ...field.array.filter(({ text }: option) => text)];
        const chosen = known.find(({ value }) => value === field.value);
        // Chosen again later, he brings the phone that the document has for him.
        if (chosen) chosen.phone = phoneField.value;
        field.value = chosen?.value ?? '';
        field.array = [optionOf('', ''), ...(chosen && !options.includes(chosen) ? [chosen] : []), ...options];
        field.again = isLost ? lookUpAgain : undefined;
      };
      people[title].call(
        { 'customer.id': id },
        reply => arrived(reply.data ?? []),
        () => arrived([], true),
      );
    }
  }
  function lookUpAgain() {
    asked.isLost = true;
    return new Promise<void>(lookUp);
  }
  watch(content, () => lookUp(), { immediate: true });
  holdSubmit({ reason: () => (asked.waiting.size ? '正在加载...' : '') });

  /** Fills in what belongs to a customer, or empties it. */
  function choose(customer: Partly<Customer>) {
    const current = content();
    current.customer = customer;
    const fields = fieldsOf(current);
    Object.assign(fields['customer.name'], choiceOf(customer));
    if (fields['dealBy.name']) Object.assign(fields['dealBy.name'], choiceOf(customer.dealBy));
    for (const title of titles) {
      const { person, phone } = names[title]!;
      const { id = '', name = '', tel = '' } = linked(customer[people[title].of]);
      Object.assign(fields[person], personField(person, title, id, name));
      fields[phone].value = tel;
    }
    const places = [linked(customer.crmConsignee), linked(customer.crmContacter), customer];
    if (names.address) fields[names.address].value = places.map(({ address }) => address).find(Boolean) ?? '';
    changed();
    lookUp();
  }

  function heard(field: fieldObj, chosen: any) {
    const current = content();
    if (field.name === 'customer.name') {
      if (chosen?.id && chosen.id === current.customer.id) Object.assign(field, choiceOf(current.customer));
      else choose(chosen ?? {});
    }
    const title = titles.find(title => names[title]!.person === field.name);
    if (!title || !names.isPhoneFollowing) return;
    fieldsOf(current)[names[title]!.phone].value =
      chosen?.[`${title}手机`] || chosen?.phone || chosen?.[`${title}电话`] || '';
  }

  return { choose, heard };
}
