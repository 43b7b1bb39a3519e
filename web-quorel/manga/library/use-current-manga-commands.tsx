import { useEffect } from "react"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import type { MangaCollectionEntry, MangaMedia } from "@/core/records/manga"
import { isMediaTitleMatch } from "@/core/state/media-title-match"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { TovCommandMediaItem } from "@/entry/palette/tov-command-media-item"

const GROUP = "currently-reading-manga"

/** The command palette leads to the manga that the user is reading. */
export function useCurrentMangaCommands(entries: MangaCollectionEntry[]): void {
    const { inject, remove } = useTovCommandInjectables()
    const { push } = useRouter()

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
                          onSelect: () => push(getEntryAddress("manga", media.id)),
                      }
                    : [],
            ),
            filter: ({ item, input }) => isMediaTitleMatch(item.data?.title, input),
        })
    }, [entries, inject, push])

    useEffect(() => () => remove(GROUP), [remove])
}
