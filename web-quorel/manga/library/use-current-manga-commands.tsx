import { useEffect } from "react"
import { useRouter } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import type { MangaCollectionEntry, MangaMedia } from "@/core/records/manga"
import { isMediaTitleMatch } from "@/core/state/media-title-match"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { TovCommandMediaItem } from "@/entry/palette/tov-command-media-item"

const GROUP = "currently-reading-manga"

/** Adds the manga that the user is reading to the command palette. */
export function useCurrentMangaCommands(entries: MangaCollectionEntry[]): void {
    const { inject, remove } = useTovCommandInjectables()
    const { push } = useRouter()
    const getAddress = useEntryAddress()

    useEffect(() => {
        inject<MangaMedia>(GROUP, {
            priority: 100,
            items: entries.flatMap(({ media }) =>
                media?.id
                    ? {
                          id: `manga-${media.id}`,
                          value: media.title?.userPreferred ?? "",
                          heading: "Currently Reading",
                          priority: 100,
                          data: media,
                          staysOpen: true,
                          render: () => <TovCommandMediaItem media={media} type="manga" />,
                          onSelect: () => push(getAddress("manga", media.id)),
                      }
                    : [],
            ),
            filter: ({ item, input }) => isMediaTitleMatch(item.data?.title, input),
        })
    }, [entries, inject, push, getAddress])

    useEffect(() => () => remove(GROUP), [remove])
}
