/** Below this height in px, the bars of a page take too much: on a small phone or a lying one, above its keyboard. */
const LOW = 260;

/** The keyboard takes the lower part of a page: what is typed in then lies above it, and above the bars of its page. */
export function watchKeyboard() {
  const screen = window.visualViewport;
  screen?.addEventListener('resize', () => {
    const input = document.activeElement;
    const isTyping = !!input?.matches('input, textarea');
    document.documentElement.classList.toggle('low', isTyping && screen.height < LOW);
    if (isTyping) input?.scrollIntoView({ block: 'nearest' });
  });
}
