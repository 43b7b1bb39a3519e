/*
 * Wraps Radix's accordion in parts that share class names. The root passes its class props down
 * through a context, so the items and contents below it pick them up without repeating them. Each
 * of those parts joins its base class, the shared class and its own class, in that order. Radix
 * keeps track of which sections are open.
 */
import { cva } from "class-variance-authority"
import { Accordion as AccordionPrimitive } from "radix-ui"
import { type ComponentProps, createContext, type ReactElement, useContext } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

/** Animates the height of a section's content when the section opens or closes. */
export const FOLDING_CLASS =
    "overflow-hidden motion-safe:data-[state=closed]:animate-fold-close motion-safe:data-[state=open]:animate-fold-open"

/**
 * The folding animation belongs to the container, and `content` is a separate element inside it.
 * Padding on `content` is thus clipped with the rest while the height changes.
 */
export const DISCLOSURE_STYLES = defineStyles({
    item: cva("UI-Disclosure__item"),
    contentContainer: cva(["UI-Disclosure__contentContainer", FOLDING_CLASS]),
    content: cva("UI-Disclosure__content"),
})

interface DisclosureClasses {
    itemClass?: string
    contentContainerClass?: string
    contentClass?: string
}

const DisclosureContext = createContext<DisclosureClasses>({})

export type DisclosureProps = ComponentProps<typeof AccordionPrimitive.Root> & DisclosureClasses

/** Unstyled, collapsible sections. */
export function Disclosure({ itemClass, contentContainerClass, contentClass, ...rest }: DisclosureProps) {
    // The three class props are not in `rest`, so they don't reach Radix's root and, through it,
    // the DOM element.
    return (
        <DisclosureContext value={{ itemClass, contentContainerClass, contentClass }}>
            <AccordionPrimitive.Root {...rest} />
        </DisclosureContext>
    )
}

export function DisclosureItem({ className, ...rest }: ComponentProps<typeof AccordionPrimitive.Item>) {
    const { itemClass } = useContext(DisclosureContext)
    return <AccordionPrimitive.Item {...rest} className={cn(DISCLOSURE_STYLES.item(), itemClass, className)} />
}

/**
 * `asChild` merges the trigger's props and ref into the child, so the child must be a single
 * element that accepts both. Plain text wouldn't work.
 */
export type DisclosureTriggerProps = Omit<ComponentProps<typeof AccordionPrimitive.Trigger>, "asChild" | "children"> & {
    children: ReactElement
}

/** Lets the button that it contains open and close the section. Renders no element of its own. */
export function DisclosureTrigger({ children, ...rest }: DisclosureTriggerProps) {
    // The header also uses `asChild`, otherwise Radix would wrap the button in a heading element.
    return (
        <AccordionPrimitive.Header asChild>
            <AccordionPrimitive.Trigger {...rest} asChild>
                {children}
            </AccordionPrimitive.Trigger>
        </AccordionPrimitive.Header>
    )
}

export type DisclosureContentProps = ComponentProps<typeof AccordionPrimitive.Content> & {
    contentContainerClass?: string
}

/**
 * `className` styles the inner element. To style the outer one, whose height is animated, use
 * `contentContainerClass`.
 */
export function DisclosureContent({ contentContainerClass, className, children, ...rest }: DisclosureContentProps) {
    const classes = useContext(DisclosureContext)
    return (
        <AccordionPrimitive.Content
            {...rest}
            className={cn(DISCLOSURE_STYLES.contentContainer(), classes.contentContainerClass, contentContainerClass)}
        >
            <div className={cn(DISCLOSURE_STYLES.content(), classes.contentClass, className)}>{children}</div>
        </AccordionPrimitive.Content>
    )
}
