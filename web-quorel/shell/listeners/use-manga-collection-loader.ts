import { useSetAtom } from "jotai"
import { useEffect } from "react"
import { useGetMangaCollection } from "@/core/api/manga"
import { mangaCollectionAtom } from "@/core/state/manga-collection"
import { useRetryOnNextPage } from "@/core/views/use-retry-on-next-page"

/** Keeps `mangaCollectionAtom` up to date. */
export function useMangaCollectionLoader(): void {
    const { data: collection } = useRetryOnNextPage(useGetMangaCollection())
    const setMangaCollection = useSetAtom(mangaCollectionAtom)

    useEffect(() => {
        if (collection !== undefined) setMangaCollection(collection)
    }, [collection, setMangaCollection])
}
