import { countOf } from "@/ui/foundation/count-of"

export function describeDeletion(fileCount: number): string {
    return `${countOf(fileCount, "file")} will be deleted. This action cannot be undone.`
}
