import { useSetAtom, useStore, type WritableAtom } from "jotai"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import {
    MANGA_PAGE_FITS,
    MANGA_PAGE_STRETCHES,
    MANGA_READING_DIRECTIONS,
    MANGA_READING_MODES,
    mangaDoublePageOffsetAtom,
    mangaPageFitAtom,
    mangaPageStretchAtom,
    mangaReadingDirectionAtom,
    mangaReadingModeAtom,
} from "../reader-settings"
import { showChapterReaderFlashMessageAtom } from "./flash-message"

/** Keys that change how a chapter is shown. */
export function useChapterReaderShortcuts(): void {
    useCyclingKey("m", mangaReadingModeAtom, MANGA_READING_MODES)
    useCyclingKey("d", mangaReadingDirectionAtom, MANGA_READING_DIRECTIONS)
    useCyclingKey("f", mangaPageFitAtom, MANGA_PAGE_FITS)
    useCyclingKey("s", mangaPageStretchAtom, MANGA_PAGE_STRETCHES)
    useOffsetKey("shift+right", 1)
    useOffsetKey("shift+left", -1)
}

/** Goes to the value after the current one; after the last one, or an unknown one, to the first. */
function useCyclingKey<Value extends string>(
    key: string,
    settingAtom: WritableAtom<Value, [Value], void>,
    labels: { [Each in Value]: string },
): void {
    const store = useStore()
    const showMessage = useSetAtom(showChapterReaderFlashMessageAtom)
    useKeyBinding(key, () => {
        const values = Object.keys(labels) as Value[]
        const next = values[(values.indexOf(store.get(settingAtom)) + 1) % values.length] as Value
        store.set(settingAtom, next)
        showMessage({ message: labels[next] })
    })
}

function useOffsetKey(key: string, step: number): void {
    const store = useStore()
    const showMessage = useSetAtom(showChapterReaderFlashMessageAtom)
    useKeyBinding(key, () => {
        const offset = Math.max(0, store.get(mangaDoublePageOffsetAtom) + step)
        store.set(mangaDoublePageOffsetAtom, offset)
        showMessage({ message: `Double Page Offset: ${offset}` })
    })
}
