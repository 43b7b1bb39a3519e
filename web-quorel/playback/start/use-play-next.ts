import { atom, useAtom, useSetAtom } from "jotai"
import { useCallback, useEffect } from "react"

/** The anime whose next episode starts as soon as its page is open. */
const playNextAtom = atom<number | null>(null)

export function usePlayNext() {
    const [playNext, storePlayNext] = useAtom(playNextAtom)

    /** Without a media, the callback does not run either. */
    const setPlayNext = useCallback(
        (mediaId: number | null | undefined, callback: () => void) => {
            if (!mediaId) return
            storePlayNext(mediaId)
            callback()
        },
        [storePlayNext],
    )
    const resetPlayNext = useCallback(() => storePlayNext(null), [storePlayNext])

    return { playNext, setPlayNext, resetPlayNext }
}

/** To be called by the anime's page: where nothing could be played, the request ends with it. */
export function usePlayNextUntilPageEnds(mediaId: number | null | undefined): void {
    const storePlayNext = useSetAtom(playNextAtom)
    useEffect(
        () => () => storePlayNext((requested) => (requested === mediaId ? null : requested)),
        [storePlayNext, mediaId],
    )
}
