import { useEffect } from "react"
import { useCancelDiscordActivity, useSetDiscordMangaActivity } from "@/core/api/discord"
import type { MangaEntry } from "@/core/records/manga"
import { useServerStatus } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { MangaReaderChapter } from "./current-chapter"

/** Shows the current chapter on Discord, if enabled in the settings. */
export function useReadingActivity({ media }: MangaEntry, chapter: MangaReaderChapter | undefined): void {
    const { settings, isOffline } = useServerStatus() ?? {}
    const { enableRichPresence, enableMangaRichPresence } = settings?.discord ?? {}
    const isShown = !isOffline && !!enableRichPresence && !!enableMangaRichPresence
    const { mutate: setActivity } = useSetDiscordMangaActivity()
    const { mutate: cancelActivity } = useCancelDiscordActivity()

    useEffect(() => {
        if (!isShown) return
        if (!chapter) return cancelActivity()
        if (!media) return
        const { id, title, coverImage } = media
        setActivity({
            mediaId: id ?? 0,
            title: title?.userPreferred || title?.romaji || title?.english || "Reading",
            image: coverImage?.large || coverImage?.medium || "",
            chapter: chapter.chapterNumber,
        })
    }, [isShown, media, chapter, setActivity, cancelActivity])

    // Also clear the activity if the user leaves the page while the reader is open, for example through the command
    // palette.
    const leave = useLatestCallback(() => {
        if (isShown && chapter) cancelActivity()
    })
    useEffect(() => leave, [leave])
}
