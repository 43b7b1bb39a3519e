import { cva, type VariantProps } from "class-variance-authority"
import { Tabs as TabsPrimitive } from "radix-ui"
import { type ComponentProps, createContext, type MouseEvent, useContext, useRef, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"
import { GlidingMarker, type MarkerTrace, splitActiveClasses, useLastMarkerRect } from "@/ui/navigation/gliding-marker"

const UNDERLINED_TRIGGER =
    "-mb-px border-transparent border-b-2 px-4 text-sm data-[state=active]:border-brand data-[state=active]:text-foreground"

export const TABS_STYLES = defineStyles({
    root: cva("UI-Tabs__root"),
    list: cva("UI-Tabs__list flex w-full items-center justify-center", {
        variants: {
            variant: {
                underline: "h-12 border-b",
                pill: "h-fit flex-wrap rounded-xl border bg-paper p-1 md:flex-nowrap",
                none: "",
            },
        },
        defaultVariants: { variant: "pill" },
    }),
    trigger: cva(
        "UI-Tabs__trigger relative isolate inline-flex h-full cursor-pointer appearance-none items-center justify-center gap-2 whitespace-nowrap bg-transparent font-medium text-muted text-sm shadow-none transition-colors hover:text-foreground focus-ring disabled:pointer-events-none disabled:opacity-50 data-[state=inactive]:z-1",
        {
            variants: {
                variant: {
                    underline: UNDERLINED_TRIGGER,
                    pill: "min-h-9 rounded-lg px-4 text-base data-[state=active]:bg-subtle-highlight data-[state=active]:text-white md:flex-1",
                    none: UNDERLINED_TRIGGER,
                },
            },
            defaultVariants: { variant: "pill" },
        },
    ),
    content: cva("UI-Tabs__content rounded-lg focus-ring"),
})

export type TabsVariant = NonNullable<VariantProps<typeof TABS_STYLES.list>["variant"]>

interface TabsContextValue {
    activeValue: string
    variant: TabsVariant
    trace: MarkerTrace
    listClass?: string
    triggerClass?: string
    contentClass?: string
}

const TabsContext = createContext<TabsContextValue>({
    activeValue: "",
    variant: "pill",
    trace: { current: null },
})

export type TabsProps = Omit<ComponentProps<typeof TabsPrimitive.Root>, "asChild"> & {
    variant?: TabsVariant
    listClass?: string
    triggerClass?: string
    contentClass?: string
}

export function Tabs({
    value,
    defaultValue = "",
    onValueChange,
    variant = "pill",
    listClass,
    triggerClass,
    contentClass,
    className,
    ...rest
}: TabsProps) {
    const [activeValue, setActiveValue] = useState(value ?? defaultValue)
    if (value !== undefined && value !== activeValue) setActiveValue(value)
    const trace = useLastMarkerRect()

    // Radix reports a press twice: when the tab gets the focus and when it's selected.
    const reported = useRef<string>(null)
    function choose(next: string) {
        if (next === reported.current) return
        reported.current = next
        queueMicrotask(() => {
            reported.current = null
        })
        if (value === undefined) setActiveValue(next)
        onValueChange?.(next)
    }

    return (
        <TabsContext value={{ activeValue, variant, trace, listClass, triggerClass, contentClass }}>
            <TabsPrimitive.Root
                {...rest}
                value={activeValue}
                onValueChange={choose}
                className={cn(TABS_STYLES.root(), className)}
            />
        </TabsContext>
    )
}

export type TabsListProps = ComponentProps<typeof TabsPrimitive.List> & { variant?: TabsVariant }

export function TabsList({ variant, className, ...rest }: TabsListProps) {
    const tabs = useContext(TabsContext)
    return (
        <TabsPrimitive.List
            {...rest}
            className={cn(TABS_STYLES.list({ variant: variant ?? tabs.variant }), tabs.listClass, className)}
        />
    )
}

export type TabsTriggerProps = Omit<ComponentProps<typeof TabsPrimitive.Trigger>, "asChild"> & { variant?: TabsVariant }

/**
 * Styles of the marker, which is the active tab's background or underline. The tab's `data-[state=active]` classes that
 * match `utilities` are applied to the marker instead.
 */
const MARKERS = {
    underline: { utilities: /:!?border-/, className: "inset-x-0 -bottom-0.5 border-b-2" },
    pill: { utilities: /:!?bg-/, className: "inset-0 rounded-[inherit]" },
}

export function TabsTrigger({
    variant: ownVariant,
    value,
    className,
    children,
    onMouseDown,
    ...rest
}: TabsTriggerProps) {
    const tabs = useContext(TabsContext)
    const variant = ownVariant ?? tabs.variant
    const classes = cn(TABS_STYLES.trigger({ variant }), tabs.triggerClass, className)
    const prefersStill = useReducedMotion()
    const trigger = {
        "data-tab-trigger": value,
        ...rest,
        value,
        onMouseDown: (event: MouseEvent<HTMLButtonElement>) => {
            onMouseDown?.(event)
            // Focusing a tab selects it, which a right click must not do.
            if (event.button !== 0 || event.ctrlKey) return
            // Focus the tab before Radix does, because browsers can show a focus ring when a script moves the focus.
            event.currentTarget.focus({ focusVisible: false })
        },
    }

    if (prefersStill || variant === "none") {
        return (
            <TabsPrimitive.Trigger {...trigger} className={classes}>
                {children}
            </TabsPrimitive.Trigger>
        )
    }
    const marker = MARKERS[variant]
    const { markerClass, restClass } = splitActiveClasses(classes, "data-[state=active]", marker.utilities)
    return (
        <TabsPrimitive.Trigger {...trigger} className={restClass}>
            {value === tabs.activeValue && (
                <GlidingMarker trace={tabs.trace} data-state="active" className={cn(marker.className, markerClass)} />
            )}
            {children}
        </TabsPrimitive.Trigger>
    )
}

export function TabsContent({ className, ...rest }: ComponentProps<typeof TabsPrimitive.Content>) {
    const { contentClass } = useContext(TabsContext)
    return <TabsPrimitive.Content {...rest} className={cn(TABS_STYLES.content(), contentClass, className)} />
}
