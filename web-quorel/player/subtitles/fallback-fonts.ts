import nanumGothic from "@expo-google-fonts/nanum-gothic/400Regular/NanumGothic_400Regular.ttf?url"
import notoSansJapanese from "@expo-google-fonts/noto-sans-jp/400Regular/NotoSansJP_400Regular.ttf?url"
import notoSansThai from "@expo-google-fonts/noto-sans-thai/400Regular/NotoSansThai_400Regular.ttf?url"
import dejaVuSans from "dejavu-fonts-ttf/ttf/DejaVuSans.ttf?url"

/** What the default font lacks, and where it is. All are static: libass draws variable fonts in their thinnest form. */
const FALLBACK_FONTS: [characters: RegExp, url: string][] = [
    // Arrows, shapes, notes, hearts and the like, beside two scripts.
    [/[\p{Script=Arabic}\p{Script=Hebrew}\u2190-\u27bf]/u, dejaVuSans],
    [/[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\u3000-\u303f\uff00-\uffef]/u, notoSansJapanese],
    [/\p{Script=Hangul}/u, nanumGothic],
    [/\p{Script=Thai}/u, notoSansThai],
]

/** Gives the addresses of the fonts that a text needs beside the default one. */
export function findFallbackFonts(text: string): string[] {
    return FALLBACK_FONTS.filter(([characters]) => characters.test(text)).map(([, url]) => url)
}
