/*
 * Lays out three inputs that hold no state of their own: each shows the value its parent passes
 * and reports edits back to it.
 */
import { TextInput } from "@/ui/fields/text-input"
import { ThresholdInput } from "@/ui/fields/threshold-input"

/**
 * Has the shape of a `useState` result, so a parent can pass such a pair directly.
 */
type Edited<Value> = readonly [value: Value, change: (value: Value) => void]

interface ReleaseThresholdsProps {
    minSeeders: Edited<number>
    minSize: Edited<string>
    maxSize: Edited<string>
}

/** Fields for the minimum number of seeders and the size limits of a torrent. */
export function ReleaseThresholds({ minSeeders, minSize, maxSize }: ReleaseThresholdsProps) {
    // Sizes stay plain text with their unit, and nothing here parses or compares them.
    return (
        <div className="grid gap-4 sm:grid-cols-3">
            <ThresholdInput label="Min Seeders" min={0} value={minSeeders[0]} onValueChange={minSeeders[1]} />
            <TextInput label="Min Size" placeholder="e.g. 100MB" value={minSize[0]} onValueChange={minSize[1]} />
            <TextInput label="Max Size" placeholder="e.g. 2GB or 10GiB" value={maxSize[0]} onValueChange={maxSize[1]} />
        </div>
    )
}
