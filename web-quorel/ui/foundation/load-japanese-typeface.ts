/**
 * Loads the Japanese font. Call this after the first render, because the `@font-face` rules alone are about 100 KB.
 * Until then, Japanese text is shown in a system font.
 */
export async function loadJapaneseTypeface(): Promise<void> {
    await import("@fontsource-variable/noto-sans-jp/wght.css")
}
