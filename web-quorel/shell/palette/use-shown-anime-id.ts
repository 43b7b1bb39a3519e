import { usePathname, useSearchParams } from "@/core/navigation/router"

const ANIME_PAGES = ["/entry", "/offline/entry/anime"]

/** The anime whose page is shown. */
export function useShownAnimeId(): number | undefined {
    const path = usePathname().replace(/(?<=.)\/$/, "")
    const id = Number(useSearchParams().get("id"))
    return ANIME_PAGES.includes(path) && Number.isFinite(id) && id > 0 ? id : undefined
}
