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
  var loss =
    '页面加载失败，请检查网络。<br><br>' +
    '<button style="padding: 8px 24px; border: 0; background: #0b5fcc; color: #fff; font: inherit">重新加载</button>';

  function tellLoss() {
    document.body.innerHTML = '<p style="' + style + '">' + loss + '</p>';
    document.querySelector('button').onclick = function () {
      location.reload();
    };
  }

  // Without one of its files the first page would stay white, or half work. No others have such an address: what is
  // fetched later is asked for again by the app, and some browsers put scripts of their own into a page.
  function failed(event) {
    if (!/^<(script|link).*"\.\/assets\//.test(event.target.outerHTML)) return;
    if (document.body) tellLoss();
    else addEventListener('DOMContentLoaded', tellLoss);
  }
  addEventListener('error', failed, true);

  if (!isNewEnough)
    // The comment stays open and hides the rest of the page: nothing of the app starts.
    document.write('<p style="' + style + '">' + sentences + '</p><!--');
  else if (missingMethods && !Array.prototype.toSorted)
    document.write('<script src="' + missingMethods.content + '"></script>');
})();
