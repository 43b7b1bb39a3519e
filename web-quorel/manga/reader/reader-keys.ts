import { storedAtom } from "@/core/state/stored-atom"

export const MANGA_READER_KEYBINDING_KEYS = {
    kbsChapterLeft: "tov-manga-chapter-left",
    kbsChapterRight: "tov-manga-chapter-right",
    kbsPageLeft: "tov-manga-page-left",
    kbsPageRight: "tov-manga-page-right",
} as const

export const MANGA_READER_KEYBINDING_DEFAULTS = {
    "tov-manga-chapter-left": "[",
    "tov-manga-chapter-right": "]",
    "tov-manga-page-left": "left",
    "tov-manga-page-right": "right",
} as const

const storedKey = (key: keyof typeof MANGA_READER_KEYBINDING_DEFAULTS) =>
    storedAtom<string>(key, MANGA_READER_KEYBINDING_DEFAULTS[key])

export const mangaReaderChapterLeftKeyAtom = storedKey(MANGA_READER_KEYBINDING_KEYS.kbsChapterLeft)
export const mangaReaderChapterRightKeyAtom = storedKey(MANGA_READER_KEYBINDING_KEYS.kbsChapterRight)
export const mangaReaderPageLeftKeyAtom = storedKey(MANGA_READER_KEYBINDING_KEYS.kbsPageLeft)
export const mangaReaderPageRightKeyAtom = storedKey(MANGA_READER_KEYBINDING_KEYS.kbsPageRight)

/** Keys that the user can't change, with their descriptions in the settings. */
export const MANGA_READER_FIXED_KEYS = {
    u: "Update progress and go to next chapter",
    b: "Toggle bottom bar visibility",
    m: "Switch reading mode",
    d: "Switch reading direction",
    f: "Switch page fit",
    s: "Switch page stretch",
    "shift+right": "Increment double page offset",
    "shift+left": "Decrement double page offset",
}

export type MangaReaderFixedKey = keyof typeof MANGA_READER_FIXED_KEYS
