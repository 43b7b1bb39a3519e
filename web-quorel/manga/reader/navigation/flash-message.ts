import { atom } from "jotai"

const DURATION = 800

export interface ChapterReaderFlashMessage {
    id: string
    message: string
    timestamp: number
}

export const chapterReaderFlashMessageAtom = atom<ChapterReaderFlashMessage | null>(null)

let hideTimer: ReturnType<typeof setTimeout> | undefined

/** Shows a message for a moment, in place of any previous message. */
export const showChapterReaderFlashMessageAtom = atom(
    null,
    (_, set, { message, duration = DURATION }: { message: string; duration?: number }) => {
        clearTimeout(hideTimer)
        const timestamp = Date.now()
        set(chapterReaderFlashMessageAtom, { id: String(timestamp), message, timestamp })
        hideTimer = setTimeout(() => set(chapterReaderFlashMessageAtom, null), duration)
    },
)
