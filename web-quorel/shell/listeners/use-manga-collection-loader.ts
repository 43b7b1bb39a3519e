import { useSetAtom } from "jotai"
import { useEffect } from "react"
import { useGetMangaCollection } from "@/core/api/manga"
import { mangaCollectionAtom } from "@/core/state/manga-collection"

/** Keeps the shared copy of the user's manga current. */
export function useMangaCollectionLoader(): void {
    const { data: collection } = useGetMangaCollection()
    const setMangaCollection = useSetAtom(mangaCollectionAtom)

    useEffect(() => {
        if (collection !== undefined) setMangaCollection(collection)
    }, [collection, setMangaCollection])
}
