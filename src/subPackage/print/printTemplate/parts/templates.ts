/** The print templates that the server keeps for a bill type. */
import { sysPrintSetting } from '@/api/sys';
import { storage } from '@/platform/storage';
import type { Reply } from '@/utils/calls';

export interface PrintTemplate {
  text: string;
  value: string;
  /** In millimetres. */
  width: number;
  height: number;
  isDefaultPrintTemplate: boolean;
}

/**
 * An answer without data gives `ok` an empty list and is no failure. Only the text '1' marks a
 * template as the default.
 */
export function loadTemplates(billType: string, ok: (templates: PrintTemplate[]) => void, fail: Reply) {
  sysPrintSetting(
    { billType },
    ({ data }) =>
      ok(
        (data ?? []).map(template => ({
          text: template.name,
          value: template.id,
          width: template.width,
          height: template.height,
          isDefaultPrintTemplate: template.isDefault === '1',
        })),
      ),
    fail,
  );
}

/**
 * There is one place for all bill types, so each call replaces the template that was remembered
 * before.
 */
export const rememberDefault = (template: PrintTemplate) => storage.set('defaultPrintTemplate', template);
