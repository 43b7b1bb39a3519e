/** Stands beside the name of what holds something unsaved. */
export function UnsavedMark() {
    return (
        <span
            role="img"
            aria-label="Unsaved changes"
            title="Unsaved changes"
            className="size-2 shrink-0 rounded-full bg-blue-400"
        />
    )
}
