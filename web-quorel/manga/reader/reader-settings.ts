import { checkedStoredAtom, storedAtom, tabStoredAtom } from "@/core/state/stored-atom"
import { isRecord, overlayDefaults, pickMembers, readText } from "@/core/state/stored-values"

// Labels of the settings' values, in the order in which the shortcut keys cycle through the values.

export const MANGA_READING_MODES = {
    "long-strip": "Long Strip",
    paged: "Single Page",
    "double-page": "Double Page",
} as const

export const MANGA_READING_DIRECTIONS = { ltr: "Left to Right", rtl: "Right to Left" } as const

export const MANGA_PAGE_FITS = {
    contain: "Contain",
    larger: "Overflow",
    cover: "Cover",
    "true-size": "True size",
} as const

export const MANGA_PAGE_STRETCHES = { none: "None", stretch: "Stretch" } as const

/**
 * Accepts any string, because another version of the client may have stored a page fit that this version doesn't have.
 */
export const readPageFit = (stored: unknown) => readText(stored) as MangaPageFit | undefined

export type MangaReadingMode = keyof typeof MANGA_READING_MODES
export type MangaReadingDirection = keyof typeof MANGA_READING_DIRECTIONS
export type MangaPageFit = keyof typeof MANGA_PAGE_FITS
export type MangaPageStretch = keyof typeof MANGA_PAGE_STRETCHES

/** Storage keys of the settings, which are also the keys of `MangaReaderSettings`. */
export const MANGA_READER_SETTING_KEYS = {
    readingDirection: "tov-manga-reading-direction",
    readingMode: "tov-manga-reading-mode",
    pageFit: "tov-manga-page-fit",
    pageStretch: "tov-manga-page-stretch",
    pageGap: "tov-manga-page-gap",
    pageGapShadow: "tov-manga-page-gap-shadow",
    doublePageOffset: "tov-manga-double-page-offset",
    overflowPageContainerWidth: "tov-manga-overflow-page-container-width",
} as const

/** Creates an atom that isn't synced between tabs, because another tab may show a manga with other settings. */
const settingAtom = <Value extends NonNullable<unknown>>(key: string, initial: Value) =>
    tabStoredAtom(key, initial, (stored) => overlayDefaults(initial, stored))

export const mangaReadingDirectionAtom = settingAtom<MangaReadingDirection>(
    MANGA_READER_SETTING_KEYS.readingDirection,
    "ltr",
)
export const mangaReadingModeAtom = settingAtom<MangaReadingMode>(MANGA_READER_SETTING_KEYS.readingMode, "long-strip")

/** If undefined, the default for the reading mode applies. */
export const mangaPageFitAtom = tabStoredAtom<MangaPageFit | undefined>(
    MANGA_READER_SETTING_KEYS.pageFit,
    undefined,
    readPageFit,
)

export const mangaPageStretchAtom = settingAtom<MangaPageStretch>(MANGA_READER_SETTING_KEYS.pageStretch, "none")
export const mangaPageGapAtom = settingAtom(MANGA_READER_SETTING_KEYS.pageGap, true)
export const mangaPageGapShadowAtom = settingAtom(MANGA_READER_SETTING_KEYS.pageGapShadow, true)

/** Number of single pages before the first pair. */
export const mangaDoublePageOffsetAtom = settingAtom(MANGA_READER_SETTING_KEYS.doublePageOffset, 0)

/** Width available to a page with the page fit "larger", in percent of the view's width. Not used for double pages. */
export const mangaOverflowPageContainerWidthAtom = settingAtom(MANGA_READER_SETTING_KEYS.overflowPageContainerWidth, 50)

/**
 * Reader settings that are stored for each manga. Other reader settings, such as the assigned keys, apply to all manga.
 */
export interface MangaReaderSettings {
    [MANGA_READER_SETTING_KEYS.readingDirection]: MangaReadingDirection
    [MANGA_READER_SETTING_KEYS.readingMode]: MangaReadingMode
    [MANGA_READER_SETTING_KEYS.pageFit]: MangaPageFit | undefined
    [MANGA_READER_SETTING_KEYS.pageStretch]: MangaPageStretch
    [MANGA_READER_SETTING_KEYS.pageGap]: boolean
    [MANGA_READER_SETTING_KEYS.pageGapShadow]: boolean
    [MANGA_READER_SETTING_KEYS.doublePageOffset]: number
    [MANGA_READER_SETTING_KEYS.overflowPageContainerWidth]: number
}

/** The last reading settings of each manga, by media ID. */
export type MangaEntryReaderSettings = { [mediaId: string]: Partial<MangaReaderSettings> }

export const mangaEntryReaderSettingsAtom = checkedStoredAtom<MangaEntryReaderSettings>(
    "tov-manga-entry-reader-settings",
    {},
    (stored) => pickMembers(stored, isRecord),
)

/** Whether a strip with a button for each page is shown above the reader's bar. */
export const mangaReaderProgressBarAtom = storedAtom("tov-manga-reader-progress-bar", false)
