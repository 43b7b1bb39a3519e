import { useStore } from "jotai"
import { useEffect } from "react"
import { ownComingFilmAtom } from "../stream-state"
import { useRepeatFilmStart } from "../use-film-start"

/** So long a torrent tells figures before it counts as one whose player was told of it in vain. */
const PATIENCE = 4000

/** Is there while the server plays this page's torrent to nobody, and asks for it once more. */
export function MissedTorrent(): null {
    const store = useStore()
    const repeat = useRepeatFilmStart()
    useEffect(() => {
        const timer = setTimeout(() => {
            const film = store.get(ownComingFilmAtom)
            if (film) void repeat(film)
        }, PATIENCE)
        return () => clearTimeout(timer)
    }, [store, repeat])
    return null
}
