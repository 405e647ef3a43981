// For links from outside the app: leads to the legal text that the query names.
const texts = new Map([
  ['1', 'serviceAgreement'],
  ['2', 'privacyAgreement'],
]);
const name = texts.get(new URLSearchParams(location.search).get('type')) || 'index';
location.replace(`../../index.html#/subPackageC/legalDocument/${name}`);
