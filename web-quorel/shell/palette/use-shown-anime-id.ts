import { usePathname, useSearchParams } from "@/core/navigation/router"

const ANIME_PAGES = ["/entry", "/offline/entry/anime"]

/** Returns the ID of the anime whose page is open. */
export function useShownAnimeId(): number | undefined {
    const path = usePathname().replace(/(?<=.)\/$/, "")
    const id = Number(useSearchParams().get("id"))
    return ANIME_PAGES.includes(path) && Number.isFinite(id) && id > 0 ? id : undefined
}
