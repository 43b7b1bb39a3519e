import type { TorrentFilePreview } from "@/core/records/torrent"
import { type FileTreeNode, getFilesBelow } from "./file-tree"
import { FileTreeChoice } from "./file-tree-choice"
import { FileTreeFileTexts } from "./file-tree-file-texts"
import { TorrentFileTree } from "./torrent-file-tree"

export interface TorrentFileTreeMultiSelectProps<Value> {
    filePreviews: TorrentFilePreview[] | null | undefined
    selectedIndices: Value[]
    onSelectionChange: (values: Value[]) => void
    getFileValue: (file: TorrentFilePreview) => Value
}

/** Selects files of a torrent, individually or by folder. During a search, a folder selects only its matching files. */
export function TorrentFileTreeMultiSelect<Value extends string | number>({
    filePreviews,
    selectedIndices,
    onSelectionChange,
    getFileValue,
}: TorrentFileTreeMultiSelectProps<Value>) {
    const selected = new Set(selectedIndices)

    const toggle = (values: Value[]) => {
        const missing = values.filter((value) => !selected.has(value))
        onSelectionChange(
            missing.length > 0
                ? [...selectedIndices, ...missing]
                : selectedIndices.filter((value) => !values.includes(value)),
        )
    }

    const renderChoice = (node: FileTreeNode) => {
        const values = getFilesBelow(node).map(getFileValue)
        const count = values.filter((value) => selected.has(value)).length
        return (
            <FileTreeChoice
                isChosen={count > 0 && (count === values.length || "mixed")}
                hasDot
                onChoose={() => toggle(values)}
            >
                {node.filePreview ? (
                    <FileTreeFileTexts file={node.filePreview} />
                ) : (
                    <span className="font-semibold">{node.name}</span>
                )}
            </FileTreeChoice>
        )
    }
    return <TorrentFileTree filePreviews={filePreviews} renderChoice={renderChoice} />
}
