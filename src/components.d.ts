import type { InputHTMLAttributes } from 'vue';
import type tl_icon from './components/TalmUI/page/tl_icon/tl_icon.vue';
import type tl_loading from './components/TalmUI/page/tl_loading/tl_loading.vue';
import type tl_tipModal from './components/TalmUI/page/tl_tipModal/tl_tipModal.vue';
import type { $bus } from './platform/bus';
import type { gateway } from './utils/gateway';
import type { talme } from './utils/talme';

declare module 'vue' {
  interface GlobalComponents {
    tl_icon: typeof tl_icon;
    tl_tipModal: typeof tl_tipModal;
    tl_loading: typeof tl_loading;
  }
  interface ComponentCustomProperties {
    talme: typeof talme;
    gateway: typeof gateway;
    $bus: typeof $bus;
  }
  /**
   * What any component hands on to its element. What it neither declares nor finds here is misspelt. An `aria-` name that
   * is missing here passes, and hides a misspelt one behind it.
   */
  interface ComponentCustomProps extends Pick<
    InputHTMLAttributes,
    | 'aria-label'
    | 'aria-labelledby'
    | 'aria-modal'
    | 'enterkeyhint'
    | 'onClick'
    | 'onFocus'
    | 'onBlur'
    | 'onFocusin'
    | 'onKeydown'
  > {
    id?: string;
    name?: string;
    title?: string;
    type?: string;
    disabled?: boolean;
    placeholder?: string;
    maxlength?: string | number;
    autocomplete?: string;
  }
  interface HTMLAttributes {
    'aria-description'?: string;
    /** The browser's search has found text in what is folded. */
    onReveal?: () => void;
  }
  interface VideoHTMLAttributes {
    srcObject?: MediaStream;
  }
}
