import { formatFileSize } from "@/local-files/explorer/file-size"

/** Such as "1.5 GB"; bytes are whole. */
export function formatByteSize(bytes: number | null | undefined): string {
    return bytes && bytes >= 1024 ? formatFileSize(bytes) : `${bytes ?? 0} B`
}
