import { useAtomValue } from "jotai"
import { chapterReaderFlashMessageAtom } from "./flash-message"

/** Shows a short message on top of the pages, such as the setting that a key has changed. */
export function ChapterReaderFlashMessage() {
    const flash = useAtomValue(chapterReaderFlashMessageAtom)
    return (
        <div
            role="status"
            className="pointer-events-none absolute inset-x-0 top-16 z-50 flex justify-center font-bold text-lg text-white"
        >
            {flash && <p className="rounded-lg bg-black/60 px-4 py-2 backdrop-blur-sm">{flash.message}</p>}
        </div>
    )
}
