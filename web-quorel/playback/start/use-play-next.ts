import { atom, useAtom, useSetAtom } from "jotai"
import { useCallback, useEffect } from "react"

/** ID of the anime whose next episode plays as soon as the anime's page has opened. */
const playNextAtom = atom<number | null>(null)

export function usePlayNext() {
    const [playNext, storePlayNext] = useAtom(playNextAtom)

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

/** When the anime's page closes, discards a pending request to play its next episode. Call this hook in that page. */
export function usePlayNextUntilPageEnds(mediaId: number | null | undefined): void {
    const storePlayNext = useSetAtom(playNextAtom)
    useEffect(
        () => () => storePlayNext((requested) => (requested === mediaId ? null : requested)),
        [storePlayNext, mediaId],
    )
}
