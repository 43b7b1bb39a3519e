import { cva } from "class-variance-authority"
import type { ComponentProps, ComponentType, FocusEvent, MouseEvent, ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"
import { AppLink } from "@/ui/navigation/app-link"
import { GlidingMarker, splitActiveClasses, useLastMarkerRect } from "@/ui/navigation/gliding-marker"

export const STATIC_TABS_STYLES = defineStyles({
    root: cva("UI-StaticTabs__root flex w-full gap-2 overflow-x-auto [scrollbar-width:none]"),
    trigger: cva([
        "UI-StaticTabs__trigger relative isolate inline-flex h-10 shrink-0 cursor-pointer select-none items-center whitespace-nowrap rounded-lg border border-transparent px-4 font-medium text-muted text-sm transition-colors inset-focus-ring hover:text-foreground data-[current=false]:z-1",
        "data-[current=true]:border-border data-[current=true]:bg-subtle data-[current=true]:font-semibold data-[current=true]:text-white",
    ]),
    icon: cva("UI-StaticTabs__icon mr-2 inline-flex size-4 shrink-0 text-base"),
})

/** Reserves the width of the bold name, so that the other tabs don't move when a tab becomes current. */
const STEADY_WIDTH_CLASS =
    "inline-grid after:invisible after:h-0 after:overflow-hidden after:font-semibold after:content-[attr(data-name)]"

export interface StaticTabsItem {
    /** Must be unique in the list. */
    name: string
    href?: string
    isCurrent?: boolean
    /** Called only for items without `href`. */
    onClick?: (event: MouseEvent<HTMLElement>) => void
    /** Overrides `iconType`. */
    icon?: ReactNode
    iconType?: ComponentType<{ className?: string }>
    addon?: ReactNode
}

export type StaticTabsProps = Omit<ComponentProps<"nav">, "children"> & {
    items: StaticTabsItem[]
    triggerClass?: string
    iconClass?: string
    pillClass?: string
}

/** A row of links or buttons that look like tabs. The caller determines which one is current. */
export function StaticTabs({ items, triggerClass, iconClass, pillClass, className, ...rest }: StaticTabsProps) {
    const trace = useLastMarkerRect()
    const glides = !useReducedMotion()
    const classes = cn(STATIC_TABS_STYLES.trigger(), triggerClass)
    const currentLook = splitActiveClasses(classes, "data-[current=true]", /:!?(bg|border)-/)

    return (
        <nav onFocus={showWhole} {...rest} className={cn(STATIC_TABS_STYLES.root(), className)}>
            {items.map((item) => (
                <StaticTab key={item.name} item={item} className={glides ? currentLook.restClass : classes}>
                    {glides && item.isCurrent && (
                        <GlidingMarker
                            trace={trace}
                            data-current="true"
                            className={cn("-inset-px rounded-[inherit] border", currentLook.markerClass, pillClass)}
                        />
                    )}
                    <StaticTabIcon item={item} className={cn(STATIC_TABS_STYLES.icon(), iconClass)} />
                    <span data-name={item.name} className={STEADY_WIDTH_CLASS}>
                        {item.name}
                    </span>
                    {item.addon}
                </StaticTab>
            ))}
        </nav>
    )
}

/**
 * Scrolls a tab that gets the keyboard focus fully into view, because browsers don't scroll if only its end is hidden.
 * Doesn't scroll when a closing dialog returns the focus to the tab.
 */
function showWhole({ target, relatedTarget }: FocusEvent<HTMLElement>): void {
    if (relatedTarget && target.matches(":focus-visible"))
        target.scrollIntoView({ block: "nearest", inline: "nearest" })
}

function StaticTab({ item, ...rest }: { item: StaticTabsItem; className: string; children: ReactNode }) {
    const { href, isCurrent = false, onClick } = item
    const state = { "aria-current": isCurrent ? ("page" as const) : undefined, "data-current": isCurrent }
    if (href) return <AppLink href={href} {...state} {...rest} />
    return <button type="button" onClick={onClick} {...state} {...rest} />
}

function StaticTabIcon({ item, className }: { item: StaticTabsItem; className: string }) {
    const { icon, iconType: Icon, isCurrent = false } = item
    if (icon) return <span className={className}>{icon}</span>
    if (!Icon) return null
    return <Icon className={className} aria-hidden="true" data-current={isCurrent} />
}
