import { useEffect } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useFormContext, useWatch } from "@/ui/form/form"
import { AutoDownloaderMediaSelector } from "./auto-downloader-media-selector"

interface RuleMediaFieldProps {
    mediaList: AnimeMedia[]
    chosen?: AnimeMedia
    type: "create" | "edit"
}

/** Selects the rule's anime. If none is selected, selects the first one in `mediaList`. */
export function RuleMediaField({ mediaList, chosen, type }: RuleMediaFieldProps) {
    const { setValue } = useFormContext()
    const mediaId: number | undefined = useWatch({ name: "mediaId" })
    const firstId = mediaList[0]?.id

    useEffect(() => {
        if (!mediaId && firstId) setValue("mediaId", firstId)
    }, [mediaId, firstId, setValue])

    return (
        <AutoDownloaderMediaSelector
            mediaList={mediaList}
            value={mediaId}
            chosen={chosen}
            onValueChange={([id]) => setValue("mediaId", id ? Number(id) : undefined)}
            type={type}
        />
    )
}
