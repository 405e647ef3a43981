/** The keyboard takes the lower part of a page: what is typed in then lies above it, and above the bars of its page. */
export function watchKeyboard() {
  visualViewport?.addEventListener('resize', () => {
    const input = document.activeElement;
    if (input?.matches('input, textarea')) input.scrollIntoView({ block: 'nearest' });
  });
}
