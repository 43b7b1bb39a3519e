/** Shown in the corner of a button while a source refresh runs. */
export function SourceRefreshDot() {
    return (
        <span
            role="img"
            aria-label="Source refresh running"
            className="absolute top-1 right-1 size-2 rounded-full bg-orange-400"
        />
    )
}
