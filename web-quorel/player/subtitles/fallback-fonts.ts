import nanumGothic from "@expo-google-fonts/nanum-gothic/400Regular/NanumGothic_400Regular.ttf?url"
import notoSansJapanese from "@expo-google-fonts/noto-sans-jp/400Regular/NotoSansJP_400Regular.ttf?url"
import notoSansThai from "@expo-google-fonts/noto-sans-thai/400Regular/NotoSansThai_400Regular.ttf?url"
import dejaVuSans from "dejavu-fonts-ttf/ttf/DejaVuSans.ttf?url"

/**
 * Fonts for characters that the default font lacks. They must not be variable fonts, because libass draws those in
 * their default weight, which is often the thinnest.
 */
const FALLBACK_FONTS: [characters: RegExp, url: string][] = [
    // Arabic, Hebrew, and symbols such as arrows, shapes, musical notes and hearts.
    [/[\p{Script=Arabic}\p{Script=Hebrew}\u2190-\u27bf]/u, dejaVuSans],
    [/[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\u3000-\u303f\uff00-\uffef]/u, notoSansJapanese],
    [/\p{Script=Hangul}/u, nanumGothic],
    [/\p{Script=Thai}/u, notoSansThai],
]

/** Returns the URLs of the fonts that a text needs besides the default font. */
export function findFallbackFonts(text: string): string[] {
    return FALLBACK_FONTS.filter(([characters]) => characters.test(text)).map(([, url]) => url)
}
