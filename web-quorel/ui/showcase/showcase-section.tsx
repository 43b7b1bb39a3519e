/*
 * Frames component samples in titled sections that links can target. A section takes its heading
 * from the name table by ID and places its children in a card under filler copy. Groups can divide
 * that content, each delegating its label to the caption component, which falls back to the filler
 * title.
 */
import type { ComponentProps, ReactNode } from "react"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from "@/ui/layout/card"
import { FILLER } from "@/ui/showcase/filler-copy"

/** Section names by ID, in the page's order. The IDs are the targets of the page's links. */
export const SECTION_NAMES = {
    buttons: "Buttons & Action",
    forms: "Forms & Controls",
    dialogs: "Dialogs & Overlays",
    feedback: "Feedback & Tabs",
    layout: "Layout & Skeletons",
}

export interface ShowcaseSectionProps {
    /**
     * Limited to the table's keys, so a new section needs its entry there first.
     */
    id: keyof typeof SECTION_NAMES
    children: ReactNode
}

/**
 * The ID also builds the heading's ID: "forms" gives "forms-heading", which `aria-labelledby`
 * references. Render each ID once per page, or both element IDs are duplicated.
 */
export function ShowcaseSection({ id, children }: ShowcaseSectionProps) {
    return (
        <section id={id} aria-labelledby={`${id}-heading`} className="scroll-mt-24 space-y-stack">
            <div className="flex items-center gap-3">
                <h2 id={`${id}-heading`} className="font-semibold text-2xl">
                    {SECTION_NAMES[id]}
                </h2>
                <Badge intent="gray-solid" size="sm">
                    Lorem
                </Badge>
            </div>
            <Card>
                <CardHeader>
                    <CardTitle>{FILLER.title}</CardTitle>
                    <CardDescription>{FILLER.longSentence}</CardDescription>
                </CardHeader>
                <CardContent className="space-y-6 pt-2">{children}</CardContent>
            </Card>
        </section>
    )
}

export interface ShowcaseGroupProps {
    className?: string
    /**
     * Styles the caption alone; `className` goes to the wrapper around the children.
     */
    captionClass?: string
    children: ReactNode
}

/** Shows a caption above components to compare. */
export function ShowcaseGroup({ className, captionClass, children }: ShowcaseGroupProps) {
    return (
        <div className="space-y-3">
            <ShowcaseCaption className={captionClass} />
            <div className={className}>{children}</div>
        </div>
    )
}

/**
 * The default text applies only when `children` is undefined; passing null leaves the paragraph
 * empty.
 */
export function ShowcaseCaption({ className, children = FILLER.title, ...rest }: ComponentProps<"p">) {
    return (
        <p {...rest} className={cn("font-semibold text-muted text-xs uppercase tracking-wider", className)}>
            {children}
        </p>
    )
}
