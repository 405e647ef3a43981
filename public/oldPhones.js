/* The first that runs, also in browsers that can't read the app's own code: nothing newer than ES5 here. */
(function () {
  // This came with Chrome 88 and iOS 15.
  var isNewEnough = window.CSS && CSS.supports && CSS.supports('aspect-ratio', '1');
  var missingMethods = document.querySelector('meta[name=missing-methods]');
  var sentences =
    '这部手机的系统或浏览器版本太旧，无法使用本应用。<br><br>' +
    '苹果手机：请升级到 iOS 15 或更高版本。<br><br>' +
    '安卓手机：请将 Chrome 和 Android System WebView 更新到 88 或更高版本。';
  var style = 'max-width: 20em; margin: 25vh auto 0; padding: 0 24px; font: 18px/1.6 sans-serif';

  if (!isNewEnough)
    // The comment stays open and hides the rest of the page: nothing of the app starts.
    document.write('<p style="' + style + '">' + sentences + '</p><!--');
  else if (missingMethods && !Array.prototype.toSorted)
    document.write('<script src="' + missingMethods.content + '"></script>');
})();
