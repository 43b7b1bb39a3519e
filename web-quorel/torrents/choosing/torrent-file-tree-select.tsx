import type { Ref } from "react"
import type { TorrentFilePreview } from "@/core/records/torrent"
import type { FileTreeNode } from "./file-tree"
import { FileTreeChoice } from "./file-tree-choice"
import { FileTreeFileTexts } from "./file-tree-file-texts"
import { TorrentFileTree } from "./torrent-file-tree"

export interface TorrentFileTreeSelectProps<Value> {
    filePreviews: TorrentFilePreview[] | null | undefined
    selectedValue: Value | null | undefined
    onFileSelect: (value: Value) => void
    getFileValue: (file: TorrentFilePreview) => Value
    hasLikelyMatch?: boolean
    hasOneLikelyMatch?: boolean
    /** Receives the likely file's row if `hasOneLikelyMatch` is true. */
    likelyMatchRef?: Ref<HTMLButtonElement>
}

/** Selects a single file of a torrent. */
export function TorrentFileTreeSelect<Value extends string | number>({
    filePreviews,
    selectedValue,
    onFileSelect,
    getFileValue,
    hasLikelyMatch = false,
    hasOneLikelyMatch = false,
    likelyMatchRef,
}: TorrentFileTreeSelectProps<Value>) {
    const renderChoice = ({ filePreview: file }: FileTreeNode) => {
        if (!file) return null
        const value = getFileValue(file)
        const isSelected = value === selectedValue
        return (
            <FileTreeChoice
                ref={hasOneLikelyMatch && file.isLikely ? likelyMatchRef : undefined}
                isChosen={isSelected}
                isDimmed={hasLikelyMatch && !isSelected && !file.isLikely}
                onChoose={() => onFileSelect(value)}
            >
                <FileTreeFileTexts file={file} showsLikelyMatch />
            </FileTreeChoice>
        )
    }
    return <TorrentFileTree filePreviews={filePreviews} renderChoice={renderChoice} />
}
