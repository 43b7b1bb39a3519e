import { ChevronLeft, ChevronRight, Folder } from "lucide-react"
import { useState } from "react"
import { useOpenInExplorer } from "@/core/api/explorer"
import type { UnmatchedGroup } from "@/core/records/library-collection"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { UnmatchedGroupForm } from "./unmatched-group-form"

export interface UnmatchedGroupsProps {
    groups: UnmatchedGroup[]
    onAllDone: () => void
}

export function UnmatchedGroups({ groups, onAllDone }: UnmatchedGroupsProps) {
    // Remember the group's folder instead of its index, so that the same group stays visible when the list changes.
    const [view, setView] = useState({ dir: groups[0]?.dir, round: 0 })
    const index = Math.max(
        groups.findIndex(({ dir }) => dir === view.dir),
        0,
    )
    const group = groups[index]
    if (!group) return null

    const show = (target: number) => setView({ ...view, dir: groups[target]?.dir })

    function startOver() {
        if (groups.length === 1) onAllDone()
        setView({ dir: groups[0]?.dir, round: view.round + 1 })
    }

    return (
        <>
            {groups.length > 1 && (
                <div className="flex items-center justify-between">
                    <StepButton isUseless={index === 0} leftIcon={<ChevronLeft />} onClick={() => show(index - 1)}>
                        Previous
                    </StepButton>
                    <p className="text-muted text-sm tabular-nums">
                        {index + 1} / {groups.length}
                    </p>
                    <StepButton
                        isUseless={index === groups.length - 1}
                        rightIcon={<ChevronRight />}
                        onClick={() => show(index + 1)}
                    >
                        Next
                    </StepButton>
                </div>
            )}
            {group.dir && <FolderButton dir={group.dir} />}
            <UnmatchedGroupForm key={`${view.round} ${group.dir}`} group={group} onDone={startOver} />
        </>
    )
}

function StepButton({ isUseless, ...rest }: ButtonProps & { isUseless: boolean }) {
    return (
        <Button
            {...rest}
            intent="gray-subtle"
            size="sm"
            disabled={isUseless}
            className={cn(isUseless && "invisible")}
        />
    )
}

function FolderButton({ dir }: { dir: string }) {
    const { mutate: openInExplorer } = useOpenInExplorer()
    return (
        <button
            type="button"
            title={dir}
            className="flex w-fit max-w-full cursor-pointer items-center gap-2 rounded-sm text-left text-muted-highlight text-sm transition-colors focus-ring hover:text-foreground"
            onClick={() => openInExplorer({ path: dir })}
        >
            <Folder aria-hidden="true" className="size-4 shrink-0 text-muted" />
            <span className="truncate">{dir}</span>
        </button>
    )
}
