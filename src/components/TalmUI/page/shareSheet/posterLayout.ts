/** Where everything stands on a poster, in the lengths of the screen. */
interface Size {
  width: number;
  height: number;
}

/**
 * The distance between two lines of text. Unlike the margins, it doesn't grow with the screen.
 */
const LINE = 20;

/** At most two lines; a longer title ends in dots. */
export function titleLines(title: string, width: number, widthOf: (text: string) => number) {
  // Starts with one empty line, so even an empty title gives a line, on which `posterLayout`
  // places the rest.
  const lines: string[][] = [[]];
  let used = 0;
  // Goes by whole characters, so an emoji of two code units isn't torn apart.
  for (const char of title) {
    const more = widthOf(char);
    if (used + more > width) {
      // Eight characters make room for the dots.
      if (lines.length === 2) return [lines[0]!.join(''), `${lines[1]!.slice(0, -8).join('')}...`];
      lines.push([]);
      used = 0;
    }
    lines.at(-1)!.push(char);
    used += more;
  }
  return lines.map(line => line.join(''));
}

export function posterLayout(width: number, picture: Size, title: string, widthOf: (text: string) => number) {
  // Lengths of the design count 750 across the screen: 30 on a screen of 375 is 15.
  const rpx = (length: number) => (length * width) / 750;
  const [margin, code] = [rpx(30), rpx(150)];
  const side = width - 2 * margin;
  // A picture exactly as wide as its place keeps its height; any other gets a square.
  const pictureHeight = picture.width === side ? picture.height : side;
  const codeHeight = Math.floor(code);
  const lines = titleLines(title, side, widthOf).map((text, i) => ({
    text,
    x: margin,
    y: pictureHeight + 2 * margin + 10 + i * LINE,
  }));
  // Hangs on the last line of the title, so a second line moves code and notes down by 20, while
  // `height` stays the same.
  const y = lines.at(-1)!.y + rpx(60) + rpx(10);
  return {
    height: pictureHeight + codeHeight + 128,
    picture: { x: margin, y: margin, width: side, height: pictureHeight },
    title: lines,
    code: { x: side - code + margin, y, width: code, height: codeHeight },
    notes: [
      { text: '精选好物', x: margin, y: y + codeHeight / 4, size: rpx(30), color: '#333333' },
      {
        text: '长按或扫描识别二维码进入小程序预览',
        x: margin,
        y: y + codeHeight / 4 + LINE,
        size: rpx(24),
        color: '#b8b8b8',
      },
    ],
  };
}
