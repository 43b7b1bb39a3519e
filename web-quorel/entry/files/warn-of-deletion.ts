export function warnOfDeletion(fileCount: number): string {
    return `${fileCount} file${fileCount === 1 ? "" : "s"} will be deleted. This action cannot be undone.`
}
