/*
 * Shows the rows that pages have registered, grouped by heading. One best row for the current
 * input is chosen across all headings, and each group receives its id. A selected item is itself
 * passed as the options of the select function, so its own staysOpen decides whether the palette
 * closes.
 */
import { useMemo } from "react"
import { type TovCommandItem, useTovCommandInjectedGroups } from "@/core/state/tov-command-injectables"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { CommandVirtualItems } from "@/ui/overlays/command-virtual-items"
import { findBestRow, listRegisteredRows } from "./list-registered-rows"
import { useTovCommandContext } from "./tov-command-context"

const USUAL_HEIGHT = 36

/** The rows that other features have added to the palette. */
export function TovCommandInjectedItems() {
    const ctx = useTovCommandContext()
    const groups = useTovCommandInjectedGroups()
    const headings = useMemo(() => [...listRegisteredRows(groups, ctx)], [groups, ctx])
    const bestRow = useMemo(
        () =>
            findBestRow(
                headings.flatMap(([, items]) => items),
                ctx.input,
            ),
        [headings, ctx.input],
    )

    return headings.map(([heading, items]) => (
        <CommandGroup key={heading} heading={heading} data-best-item={bestRow?.id}>
            <CommandVirtualItems
                rows={items}
                getValue={getId}
                usualHeight={USUAL_HEIGHT}
                onSelect={(item) => ctx.select(() => item.onSelect({ ctx }), item)}
            >
                {(item) => item.render?.() ?? item.value}
            </CommandVirtualItems>
        </CommandGroup>
    ))
}

/**
 * Identifies a row by its id and not by its object, so the highlight stays in place when a page
 * registers equal rows again.
 */
function getId({ id }: TovCommandItem): string {
    return id
}
