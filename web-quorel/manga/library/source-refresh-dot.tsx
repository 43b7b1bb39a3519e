/** On a button's corner. */
export function SourceRefreshDot() {
    return (
        <span
            role="img"
            aria-label="Source refresh running"
            className="absolute -top-0.5 -right-0.5 size-2 rounded-full bg-orange-400"
        />
    )
}
