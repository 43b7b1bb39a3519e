import { atom, useStore, type WritableAtom } from "jotai"
import { useLayoutEffect, useState } from "react"
import {
    MANGA_READER_SETTING_KEYS,
    type MangaReaderSettings,
    mangaDoublePageOffsetAtom,
    mangaEntryReaderSettingsAtom,
    mangaOverflowPageContainerWidthAtom,
    mangaPageFitAtom,
    mangaPageGapAtom,
    mangaPageGapShadowAtom,
    mangaPageStretchAtom,
    mangaReadingDirectionAtom,
    mangaReadingModeAtom,
    readPageFit,
} from "./reader-settings"

type SettingName = keyof MangaReaderSettings
type SettingAtom<Name extends SettingName> = WritableAtom<MangaReaderSettings[Name], [MangaReaderSettings[Name]], void>

const SETTING_ATOMS: { [Name in SettingName]: SettingAtom<Name> } = {
    [MANGA_READER_SETTING_KEYS.readingDirection]: mangaReadingDirectionAtom,
    [MANGA_READER_SETTING_KEYS.readingMode]: mangaReadingModeAtom,
    [MANGA_READER_SETTING_KEYS.pageFit]: mangaPageFitAtom,
    [MANGA_READER_SETTING_KEYS.pageStretch]: mangaPageStretchAtom,
    [MANGA_READER_SETTING_KEYS.pageGap]: mangaPageGapAtom,
    [MANGA_READER_SETTING_KEYS.pageGapShadow]: mangaPageGapShadowAtom,
    [MANGA_READER_SETTING_KEYS.doublePageOffset]: mangaDoublePageOffsetAtom,
    [MANGA_READER_SETTING_KEYS.overflowPageContainerWidth]: mangaOverflowPageContainerWidthAtom,
}
const NAMES = Object.keys(SETTING_ATOMS) as SettingName[]

/** Combines the settings that are stored for each manga into one record. */
const readerSettingsAtom = atom(
    (get) => Object.fromEntries(NAMES.map((name) => [name, get<unknown>(SETTING_ATOMS[name])])),
    (get, set, record: Partial<MangaReaderSettings>) => {
        const take = <Name extends SettingName>(name: Name) => {
            const settingAtom = SETTING_ATOMS[name] as SettingAtom<Name>
            const value = record[name]
            if (value !== undefined && typeof value === typeof get(settingAtom)) set(settingAtom, value)
        }
        NAMES.forEach(take)
        // Reset the page fit if the record has none. Otherwise the previous manga's page fit would be saved for this
        // manga.
        set(mangaPageFitAtom, readPageFit(record[MANGA_READER_SETTING_KEYS.pageFit]))
    },
)

/**
 * Applies the manga's last reading settings, and saves later changes for the same manga. Returns whether the settings
 * have been applied.
 */
export function useEntryReaderSettings(mediaId: number | null | undefined): boolean {
    const store = useStore()
    const [appliedId, setAppliedId] = useState<number | null>()

    useLayoutEffect(() => {
        if (!mediaId) return setAppliedId(mediaId)
        const record = store.get(mangaEntryReaderSettingsAtom)[mediaId]
        if (record) store.set(readerSettingsAtom, record)
        setAppliedId(mediaId)

        const keep = () => {
            const settings = store.get(readerSettingsAtom)
            store.set(mangaEntryReaderSettingsAtom, (records) => ({ ...records, [mediaId]: settings }))
        }
        keep()
        return store.sub(readerSettingsAtom, keep)
    }, [store, mediaId])

    return appliedId === mediaId
}
