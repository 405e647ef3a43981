/**
 * What phones of some years ago lack. Only they fetch this file, before the app starts (public/oldPhones.js); it has what
 * `lib` in tsconfig.json allows beyond ES2021.
 */
import 'core-js/actual/array/at';
import 'core-js/actual/array/find-last';
import 'core-js/actual/array/find-last-index';
import 'core-js/actual/array/to-reversed';
import 'core-js/actual/array/to-sorted';
import 'core-js/actual/array/to-spliced';
import 'core-js/actual/array/with';
import 'core-js/actual/object/has-own';
import 'core-js/actual/string/at';
