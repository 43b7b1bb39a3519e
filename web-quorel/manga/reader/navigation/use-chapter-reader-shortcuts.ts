import { useAtom, useSetAtom, useStore } from "jotai"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { useMangaPageFit } from "../page-fit"
import type { MangaReaderFixedKey } from "../reader-keys"
import {
    MANGA_PAGE_FITS,
    MANGA_PAGE_STRETCHES,
    MANGA_READING_DIRECTIONS,
    MANGA_READING_MODES,
    mangaDoublePageOffsetAtom,
    mangaPageStretchAtom,
    mangaReadingDirectionAtom,
} from "../reader-settings"
import { useDoublePageSubstitute, useMangaReadingMode } from "../reading-mode"
import { showChapterReaderFlashMessageAtom } from "./flash-message"

const { "double-page": _, ...MODES_WITHOUT_PAIRS } = MANGA_READING_MODES

/** Adds the keys that change how pages are shown. */
export function useChapterReaderShortcuts(): void {
    const canPair = useDoublePageSubstitute() === undefined
    useCyclingKey("m", useMangaReadingMode(), canPair ? MANGA_READING_MODES : MODES_WITHOUT_PAIRS)
    useCyclingKey("d", useAtom(mangaReadingDirectionAtom), MANGA_READING_DIRECTIONS)
    useCyclingKey("f", useMangaPageFit(), MANGA_PAGE_FITS)
    useCyclingKey("s", useAtom(mangaPageStretchAtom), MANGA_PAGE_STRETCHES)
    useOffsetKey("shift+right", 1)
    useOffsetKey("shift+left", -1)
}

/** Switches to the next value when the key is pressed. The last value and unknown values are followed by the first. */
function useCyclingKey<Value extends string>(
    key: MangaReaderFixedKey,
    [value, choose]: readonly [Value, (value: Value) => void],
    labels: { [Each in Value]?: string },
): void {
    const showMessage = useSetAtom(showChapterReaderFlashMessageAtom)
    useKeyBinding(key, () => {
        const values = Object.keys(labels) as Value[]
        const next = values[(values.indexOf(value) + 1) % values.length] as Value
        choose(next)
        showMessage({ message: labels[next] ?? next })
    })
}

function useOffsetKey(key: MangaReaderFixedKey, step: number): void {
    const store = useStore()
    const showMessage = useSetAtom(showChapterReaderFlashMessageAtom)
    useKeyBinding(key, () => {
        const offset = Math.max(0, store.get(mangaDoublePageOffsetAtom) + step)
        store.set(mangaDoublePageOffsetAtom, offset)
        showMessage({ message: `Double Page Offset: ${offset}` })
    })
}
