/** The phone shell: packs the built app for Android and iOS. */
import type { CapacitorConfig } from '@capacitor/cli';
import { execSync } from 'node:child_process';
import { existsSync } from 'node:fs';

// The shell can't be filled without a built app.
if (!existsSync('dist/index.html')) execSync('npm run build', { stdio: 'inherit' });

const config: CapacitorConfig = {
  appId: 'com.brisko.erp',
  appName: 'BriskoERP系统',
  webDir: 'dist',
  plugins: {
    // Calls leave through the phone itself: the ERP server need not allow the web view's origin.
    CapacitorHttp: { enabled: true },
  },
  // Many ERP servers stand in the company's own network, without a certificate.
  server: { cleartext: true },
  android: {
    allowMixedContent: true,
    // From Android 15 on, the app would lie under the phone's own bars.
    adjustMarginsForEdgeToEdge: 'auto',
  },
};

export default config;
