import { loginPage } from '@/pages';
import { restart } from '@/platform/pageStack';
import { forgetUser } from '@/store/lastUser';

/** Nothing of the user stays, on the phone or on a page. */
export function logout() {
  forgetUser();
  restart(loginPage);
}
