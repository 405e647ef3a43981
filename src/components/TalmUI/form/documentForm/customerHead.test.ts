/*
 * Drives `useCustomer` on a small reactive form, without any real picker or server. `open` mounts
 * it and hands out the fields, `heard` plays the user's choice, and `answer` plays the server by
 * running the callbacks that the mocked calls were given. Nothing arrives until a test says so,
 * which lets it choose the order of replies and look at the form while one is still due.
 */
import { mount } from '@vue/test-utils';
import { beforeEach, expect, test, vi } from 'vitest';
import { nextTick, reactive } from 'vue';
import { withDictionaries } from '@/api/dictionaries';
import { getContacterList, getConsigneeList } from '@/api/om';
import { pageKey } from '@/platform/pageStack';
import type { TitledPerson } from '@/records/partners';
import type { fieldOf } from '../tl_form/types';
import { customerField, personField, personIn, useCustomer, type CustomerFields } from './customerHead';

vi.mock('@/api/om', () => ({ getContacterList: vi.fn(), getConsigneeList: vi.fn() }));
vi.mock('@/api/dictionaries', () => ({ withDictionaries: vi.fn() }));
// `answer` and the tests find calls by their position from 0, so those of an earlier test have to
// go.
beforeEach(() => void vi.clearAllMocks());

const names = {
  联系人: { person: 'contacterId', phone: 'contacterPhone' },
  收货人: { person: 'consigneeId', phone: 'consigneePhone' },
  address: 'deliverAddr',
  isPhoneFollowing: true,
};

function open(customer: object, contacterId = '', contacterName = '', has: CustomerFields = names) {
  const content = reactive({
    head: [{ ...customerField(), value: '' }],
    more: [
      personField('contacterId', '联系人', contacterId, contacterName),
      personField('consigneeId', '收货人'),
      ...['contacterPhone', 'consigneePhone', 'deliverAddr'].map(name => ({ name, tag: 'input' as const })),
    ],
    customer,
  });
  const changed = vi.fn();
  const loading = { show: vi.fn(), hide: vi.fn() };
  let head!: ReturnType<typeof useCustomer>;
  mount(
    {
      // Runs within `setup` because the page is injected there; the first lookup starts at once if
      // the customer has an id.
      setup: () => void (head = useCustomer(() => content, has, changed)),
      render: () => null,
    },
    { global: { provide: { [pageKey as symbol]: { $refs: { loading } } } } },
  );
  // Goes by the order of `more` above: the gaps skip the consignee and his phone. Read through the
  // reactive form, these fields show later changes.
  const [contact, , phone, , address] = content.more as fieldOf<'picker'>[];
  return { content, head, changed, loading, contact: contact!, phone: phone!, address: address! };
}

/** What the server answers to the call at a place, or that it doesn't. */
const answer = (at: number, rows?: TitledPerson[]) => {
  const [, ok, fail] = vi.mocked(getContacterList).mock.calls[at]!;
  if (rows) ok!({ data: rows });
  else fail!({});
};

test('people of a customer who was chosen before are not offered', () => {
  const { content, head, changed, contact, address } = open({});
  head.heard(content.head[0]!, {
    id: '1',
    name: '小鹿贸易',
    crmContacter: { id: 'a', name: '郑先生', address: '旧址' },
  });
  head.heard(content.head[0]!, {
    id: '2',
    name: '云朵玩具',
    crmContacter: { id: 'b', name: '李先生' },
    address: '人民路',
  });
  // The later customer is answered first. The late reply for customer 1 no longer belongs to the
  // latest lookup and is dropped; if it were used, 郑先生 would be offered after 李先生.
  answer(1, [{ id: 'b', 联系人: '李先生' }]);
  answer(0, [{ id: 'a', 联系人: '郑先生' }]);
  expect(contact.array!.map(({ text }) => text)).toEqual(['', '李先生']);
  expect([personIn(contact), address.value]).toEqual(['李先生', '人民路']);
  expect(changed).toHaveBeenCalledTimes(2);
});

test('the same customer chosen again changes nothing, and none empties what belonged to him', () => {
  const { content, head, changed, contact } = open({ id: '1', name: '小鹿贸易' }, 'a', '郑先生');
  head.heard(content.head[0]!, { id: '1', name: '小鹿贸易' });
  expect([changed.mock.calls.length, contact.value]).toEqual([0, 'a']);
  // None counts as another customer: `changed` runs and the contact is emptied along with his
  // options.
  head.heard(content.head[0]!, null);
  expect([changed.mock.calls.length, contact.value, content.customer]).toEqual([1, '', {}]);
});

test.each([
  ['the list lacks him', [{ id: 'b', 联系人: '李先生' }]],
  ['the call fails', undefined],
])('a stored contact stays chosen, with his name, when %s', (_case, rows) => {
  const { contact } = open({ id: '1' }, 'a', '郑先生');
  // Without him in `rows`, he is kept from the field's own options and put between the empty
  // option and those that came.
  answer(0, rows);
  expect([contact.value, personIn(contact)]).toEqual(['a', '郑先生']);
  expect(getConsigneeList).toHaveBeenCalledOnce();
});

test('a stored contact who is chosen again brings back the phone that was stored with him', () => {
  const { head, contact, phone } = open({ id: '1' }, 'a', '郑先生');
  // Has to be set before the answer, which copies the phone in the form onto the option of the
  // chosen contact.
  phone.value = '138';
  answer(0, [{ id: 'b', 联系人: '李先生', 联系人手机: '139' }]);
  // 李先生 brings 139 from his row, 郑先生 the 138 copied onto his option, and the empty option has no
  // phone, so the field is cleared.
  const phones = ['b', 'a', ''].map(id => {
    head.heard(
      contact,
      contact.array!.find(({ value }) => value === id)!,
    );
    return phone.value;
  });
  expect(phones).toEqual(['139', '138', '']);
});

test('a document without fields for the people of its customer waits for none', async () => {
  const { content, head, loading } = open({}, '', '', {});
  head.heard(content.head[0]!, { id: '1', name: '小鹿贸易' });
  await nextTick();
  expect([content.customer, loading.show.mock.calls]).toEqual([{ id: '1', name: '小鹿贸易' }, []]);
});

test('goods are added once the discount that the customer may have is known', async () => {
  const { loading } = open({ id: '1', retreatDotLaw: '2' }, '', '', {});
  await nextTick();
  const told = () => [loading.show, loading.hide].map(({ mock }) => mock.calls.length);
  expect(told()).toEqual([1, 0]);
  // The second argument is the callback for loaded dictionaries. With no people to wait for, the
  // discount rule is all that is due, so this one call ends the loading.
  vi.mocked(withDictionaries).mock.calls[0]![1]();
  await nextTick();
  expect(told()).toEqual([1, 1]);
});
