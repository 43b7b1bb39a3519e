import { useAtomValue } from "jotai"
import { pathUtils } from "@/core/browser/file-paths"
import type { AnimeMedia } from "@/core/records/anime-media"
import { libraryCollectionEntryAtomFamily } from "@/core/state/library-collection"
import { useServerStatus } from "@/core/state/server-status"
import { Field } from "@/ui/form/field"
import { useFormContext, useWatch } from "@/ui/form/form"
import { useDestinationLibraryPath } from "../../download/use-destination-library-path"
import { sanitizeRuleTitle } from "../../folder-name"
import { useSuggestedValue } from "./use-suggested-value"

interface RuleDestinationFieldProps {
    media: AnimeMedia
    /**
     * If true, suggests the folder with the anime's existing files, or else a folder in the library that is named after
     * the anime.
     */
    isNew: boolean
}

export function RuleDestinationField({ media, isNew }: RuleDestinationFieldProps) {
    const { setValue } = useFormContext()
    const destination: string = useWatch({ name: "destination" }) ?? ""
    const { libraryPath } = useServerStatus()?.settings?.library ?? {}
    const { sharedPath } = useAtomValue(libraryCollectionEntryAtomFamily(media.id ?? 0))?.libraryData ?? {}
    const animeFolderName = sanitizeRuleTitle(media.title?.userPreferred ?? "")
    const suggestion = sharedPath || pathUtils.join(libraryPath, animeFolderName)
    useSuggestedValue("destination", isNew ? suggestion : undefined, media.id)

    return (
        <Field.DirectorySelector
            name="destination"
            label="Destination"
            help="Folder in your local library where the files will be saved"
            libraryPathSelectionProps={useDestinationLibraryPath({
                destination,
                setDestination: (path) => setValue("destination", path),
                animeFolderName,
            })}
        />
    )
}
