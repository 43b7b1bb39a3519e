import { useEffect, useMemo } from "react"
import { type TovCommandItem, useTovCommandInjectedGroups } from "@/core/state/tov-command-injectables"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { CommandVirtualItems } from "@/ui/overlays/command-virtual-items"
import { listRegisteredRows } from "./list-registered-rows"
import { useTovCommandContext } from "./tov-command-context"

const USUAL_HEIGHT = 36

/** The rows that the screens on display add. */
export function TovCommandInjectedItems() {
    const ctx = useTovCommandContext()
    const groups = useTovCommandInjectedGroups()
    const headings = useMemo(() => [...listRegisteredRows(groups, ctx)], [groups, ctx])

    // biome-ignore lint/correctness/useExhaustiveDependencies: other rows
    useEffect(ctx.scrollToTop, [headings])

    return headings.map(([heading, items]) => (
        <CommandGroup key={heading} heading={heading}>
            <CommandVirtualItems
                rows={items}
                getValue={getId}
                usualHeight={USUAL_HEIGHT}
                onSelect={(item) => ctx.select(() => item.onSelect({ ctx }))}
            >
                {(item) => item.render()}
            </CommandVirtualItems>
        </CommandGroup>
    ))
}

function getId({ id }: TovCommandItem): string {
    return id
}
