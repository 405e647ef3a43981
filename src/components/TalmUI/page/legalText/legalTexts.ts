/** The legal texts. Product, company and contact are settings of the deployment. */
import { APP_NAME, COMPANY_CONTACT, COMPANY_NAME } from '@/config';

/**
 * One numbered section of a text. It holds no number itself: its place in `articles` decides that,
 * so moving an article renumbers those after it.
 */
interface Article {
  title: string;
  /**
   * Where a list or a contact follows, the last paragraph ends in a colon and leads over to it.
   * Keep that when either is added or removed.
   */
  paragraphs: string[];
  list?: string[];
  /** Said after the list. */
  closing?: string[];
  /**
   * Set in the last article of the privacy policy, whose paragraph asks the reader to get in
   * touch.
   */
  contact?: string;
}

/**
 * The shape that both texts share, so that one view can show either. Everything is plain text,
 * without markup.
 */
export interface LegalText {
  title: string;
  /**
   * The policy states when it was updated and when it took effect; the agreement goes without.
   */
  dates?: string[];
  /**
   * Introduces the short names 本应用 and 我们, which the articles use from then on. An opening without
   * them would leave the articles unclear.
   */
  opening: string;
  articles: Article[];
  footer: string;
}

/**
 * The names of the app and the company are put in once, when the module loads. The company stands
 * in the opening, in the last article and in the footer.
 */
export const serviceAgreement: LegalText = {
  title: '用户服务协议',
  opening: `${APP_NAME}（以下简称“本应用”）由${COMPANY_NAME}（以下简称“我们”）开发并提供服务。使用本应用前，请阅读并同意本协议。`,
  articles: [
    {
      title: '个人信息的保护',
      paragraphs: [
        '我们重视您的个人信息，只在提供本应用的功能所必需的范围内收集和使用，并采取合理措施防止其泄露、损毁或丢失。未经您同意，我们不会向第三方提供您的个人信息，法律法规另有规定的除外。',
      ],
    },
    {
      title: '使用的手机功能',
      paragraphs: ['为实现相应功能，本应用可能申请使用以下手机功能：'],
      list: [
        '麦克风：拍摄视频附件时录制声音',
        '扬声器：播放提示音和视频',
        'Wi-Fi 网络：与企业服务器通信',
        '蜂窝数据：没有 Wi-Fi 时与企业服务器通信',
        '存储卡：读取和保存图片、附件',
        '短信：接收验证码',
        '拨打电话：从单据或客户资料直接拨号',
        '蓝牙：连接打印机',
      ],
      closing: ['您可以拒绝其中任何一项。拒绝后，只有与之相关的功能无法使用，其他功能不受影响。'],
    },
    {
      title: '设备信息的收集',
      paragraphs: [
        '为保证本应用正常运行和账号安全，我们可能收集设备型号、操作系统版本、屏幕尺寸和网络状态等设备信息。',
        '设备信息只用于适配界面、排查故障和识别异常登录，不会单独用来识别您的身份。',
      ],
    },
    {
      title: '个人信息的收集和使用',
      paragraphs: ['在您使用本应用时，我们可能收集您或您所在企业提供的以下信息：'],
      list: ['姓名', '电子邮箱', '电话号码', '通信地址'],
      closing: ['这些信息用于识别账号、处理业务单据以及与您联系。您可以通过所在企业的管理员查询、更正或删除。'],
    },
    {
      title: '解释权',
      paragraphs: [`在法律法规允许的范围内，本协议的最终解释权归${COMPANY_NAME}所有。`],
    },
  ],
  footer: COMPANY_NAME,
};

/**
 * Repeats the short names of the agreement, because each text is read on its own. A change to its
 * articles belongs with a change to `dates`, which are plain strings that nothing updates.
 */
export const privacyPolicy: LegalText = {
  title: '隐私政策',
  dates: ['更新日期：2025/2/26', '生效日期：2025/2/26'],
  opening: `${APP_NAME}（以下简称“本应用”）由${COMPANY_NAME}（以下简称“我们”）提供。本政策说明我们如何收集、使用、保存和保护您的信息。使用本应用即表示您同意本政策。`,
  articles: [
    {
      title: '我们收集的信息',
      paragraphs: ['在您使用本应用时，我们可能收集以下信息：'],
      list: [
        '个人信息：姓名、工号、部门、联系方式等账号资料',
        '设备信息：设备型号、操作系统版本、屏幕尺寸',
        '使用信息：登录时间、操作记录和故障信息',
        '位置信息：仅在您授权且相关功能需要时收集',
      ],
    },
    {
      title: '信息的用途',
      paragraphs: ['我们将收集的信息用于：'],
      list: [
        '验证身份，保障账号安全',
        '提供和维护本应用的各项功能',
        '处理您录入的业务单据',
        '排查故障，改进使用体验',
        '履行法律法规规定的义务',
      ],
    },
    {
      title: '信息的共享和披露',
      paragraphs: ['我们不会出售您的信息，也不会向第三方提供，但下列情形除外：'],
      list: [
        '事先得到您的明确同意',
        '您所在的企业依其管理职责查阅业务数据',
        '法律法规或有权机关要求提供',
        '为保护您、我们或公众的重大合法权益所必需',
      ],
    },
    {
      title: '信息的存储和保护',
      paragraphs: ['我们按以下方式保管您的信息：'],
      list: [
        '业务数据保存在您所在企业使用的服务器上，只在实现上述用途所需的期限内保留',
        '采用访问控制和加密等合理措施，防止信息被未经授权地访问、修改或泄露',
      ],
    },
    {
      title: '您的权利',
      paragraphs: ['您有权查询、更正、删除您的个人信息，撤回已经给出的授权，以及注销账号。'],
    },
    {
      title: '政策的变更',
      paragraphs: ['我们可能适时修订本政策，并在本应用内公布。重大变更会以显著方式通知您。'],
    },
    {
      title: '联系我们',
      paragraphs: ['如对本政策有任何疑问、意见或投诉，请与我们联系：'],
      contact: COMPANY_CONTACT,
    },
  ],
  footer: '感谢您使用本应用！',
};

/**
 * Takes a position counted from 0: 0 gives 第一条, 6 gives 第七条. There are ten numerals, so 9 is the
 * highest index; the longer text has seven articles.
 */
export const ordinal = (index: number) => `第${'一二三四五六七八九十'[index]}条`;
