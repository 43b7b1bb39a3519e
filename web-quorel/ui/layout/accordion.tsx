import { cva } from "class-variance-authority"
import { ChevronDown } from "lucide-react"
import { Accordion as AccordionPrimitive } from "radix-ui"
import { type ComponentProps, createContext, useContext } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { FOLDING_CLASS } from "@/ui/layout/disclosure"

export const ACCORDION_STYLES = defineStyles({
    root: cva("UI-Accordion__root"),
    item: cva("UI-Accordion__item"),
    header: cva("UI-Accordion__header flex text-lg tracking-normal"),
    trigger: cva(
        "UI-Accordion__trigger group/accordion-trigger flex flex-1 cursor-pointer items-center justify-between gap-4 rounded-lg px-4 py-2 text-left font-medium transition-colors hover:bg-subtle focus-ring disabled:pointer-events-none disabled:opacity-50",
    ),
    triggerIcon: cva(
        "UI-Accordion__triggerIcon size-4 shrink-0 text-muted transition-transform duration-200 group-data-[state=open]/accordion-trigger:rotate-180 motion-reduce:transition-none",
    ),
    contentContainer: cva(["UI-Accordion__contentContainer", FOLDING_CLASS]),
    content: cva("UI-Accordion__content p-4"),
})

interface AccordionClasses {
    itemClass?: string
    headerClass?: string
    triggerClass?: string
    triggerIconClass?: string
    contentContainerClass?: string
    contentClass?: string
}

const AccordionContext = createContext<AccordionClasses>({})

export type AccordionProps = ComponentProps<typeof AccordionPrimitive.Root> & AccordionClasses

export function Accordion({
    itemClass,
    headerClass,
    triggerClass,
    triggerIconClass,
    contentContainerClass,
    contentClass,
    className,
    ...rest
}: AccordionProps) {
    return (
        <AccordionContext
            value={{ itemClass, headerClass, triggerClass, triggerIconClass, contentContainerClass, contentClass }}
        >
            <AccordionPrimitive.Root {...rest} className={cn(ACCORDION_STYLES.root(), className)} />
        </AccordionContext>
    )
}

export function AccordionItem({ className, ...rest }: ComponentProps<typeof AccordionPrimitive.Item>) {
    const { itemClass } = useContext(AccordionContext)
    return <AccordionPrimitive.Item {...rest} className={cn(ACCORDION_STYLES.item(), itemClass, className)} />
}

export type AccordionTriggerProps = ComponentProps<typeof AccordionPrimitive.Trigger> & {
    headerClass?: string
    triggerIconClass?: string
}

export function AccordionTrigger({
    headerClass,
    triggerIconClass,
    className,
    children,
    ...rest
}: AccordionTriggerProps) {
    const classes = useContext(AccordionContext)
    return (
        <AccordionPrimitive.Header className={cn(ACCORDION_STYLES.header(), classes.headerClass, headerClass)}>
            <AccordionPrimitive.Trigger
                {...rest}
                className={cn(ACCORDION_STYLES.trigger(), classes.triggerClass, className)}
            >
                {children}
                <ChevronDown
                    aria-hidden="true"
                    className={cn(ACCORDION_STYLES.triggerIcon(), classes.triggerIconClass, triggerIconClass)}
                />
            </AccordionPrimitive.Trigger>
        </AccordionPrimitive.Header>
    )
}

export type AccordionContentProps = ComponentProps<typeof AccordionPrimitive.Content> & {
    contentContainerClass?: string
}

export function AccordionContent({ contentContainerClass, className, children, ...rest }: AccordionContentProps) {
    const classes = useContext(AccordionContext)
    return (
        <AccordionPrimitive.Content
            {...rest}
            className={cn(ACCORDION_STYLES.contentContainer(), classes.contentContainerClass, contentContainerClass)}
        >
            <div className={cn(ACCORDION_STYLES.content(), classes.contentClass, className)}>{children}</div>
        </AccordionPrimitive.Content>
    )
}
