import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFileMetadata } from "@/core/records/local-file"
import { computeNewMetadata, type SuperUpdateRule } from "./metadata-rules"
import { computeNewFileName, sanitizeFileName } from "./new-file-name"
import type { SuperUpdateForm } from "./super-update-form"

/** The planned changes to a file's name and metadata. */
export interface SuperUpdateChange {
    originalPath: string
    originalName: string
    newName: string
    /** Whether the name changes. */
    willChange: boolean
    /** Undefined for a file that hasn't been scanned. */
    originalMetadata: LocalFileMetadata | null | undefined
    newMetadata: LocalFileMetadata | null | undefined
    metadataWillChange: boolean
}

export function computeSuperUpdateChange(
    file: LibraryExplorerNode,
    form: SuperUpdateForm,
    rules: SuperUpdateRule[],
    itemIndex: number,
): SuperUpdateChange {
    const name = file.name ?? ""
    const metadata = file.localFile?.metadata
    return compareWithFile(
        file,
        sanitizeFileName(computeNewFileName(name, form, itemIndex), name),
        form.editMetadata ? computeNewMetadata(metadata, rules, itemIndex) : metadata,
    )
}

export function compareWithFile(
    { path, name, localFile }: LibraryExplorerNode,
    newName: string,
    newMetadata: LocalFileMetadata | null | undefined,
): SuperUpdateChange {
    const originalName = name ?? ""
    const originalMetadata = localFile?.metadata
    return {
        originalPath: path ?? "",
        originalName,
        newName,
        willChange: newName.normalize() !== originalName.normalize(),
        originalMetadata,
        newMetadata,
        metadataWillChange:
            newMetadata?.episode !== originalMetadata?.episode ||
            newMetadata?.aniDBEpisode !== originalMetadata?.aniDBEpisode ||
            newMetadata?.type !== originalMetadata?.type,
    }
}

export const newPathOf = ({ originalPath, originalName, newName }: SuperUpdateChange) =>
    originalPath.slice(0, originalPath.length - originalName.length) + newName
