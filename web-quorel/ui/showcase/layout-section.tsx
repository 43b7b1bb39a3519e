/*
 * Shows an accordion, two cards and three loading placeholders, split by separators. LayoutSection
 * arranges them in grids that fall back to one column on small screens, and local components
 * supply the cards and the frame of the placeholders. The code here keeps no state and has no
 * handlers; opening and closing is left to the accordion.
 */
import type { ReactNode } from "react"
import { Button } from "@/ui/feedback/button"
import { Skeleton } from "@/ui/feedback/skeleton"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"
import { Card, CardContent, CardDescription, CardFooter, CardHeader, CardTitle } from "@/ui/layout/card"
import { Separator } from "@/ui/layout/separator"
import { FILLER } from "@/ui/showcase/filler-copy"
import { ShowcaseGroup } from "@/ui/showcase/showcase-section"

export function LayoutSection() {
    // Each accordion value is both the React key and the identity of its item, so the values must
    // differ. The accordion is asked for a single open item, which can be collapsed again. The
    // skeleton tiles imitate common content: a text block with two buttons, an avatar with two
    // lines, and a label with a pill above a field. The avatar needs shrink-0, because the flex
    // row could otherwise squeeze the circle into an oval.
    return (
        <>
            <ShowcaseGroup>
                <Accordion type="single" collapsible>
                    {["item-1", "item-2"].map((value) => (
                        <AccordionItem key={value} value={value}>
                            <AccordionTrigger>Lorem ipsum dolor sit amet?</AccordionTrigger>
                            <AccordionContent className="text-muted-highlight text-sm">
                                {FILLER.paragraph}
                            </AccordionContent>
                        </AccordionItem>
                    ))}
                </Accordion>
            </ShowcaseGroup>
            <Separator />
            <ShowcaseGroup className="grid gap-4 md:grid-cols-2">
                <PlainCard />
                <TintedCard />
            </ShowcaseGroup>
            <Separator />
            <ShowcaseGroup className="grid gap-4 md:grid-cols-3">
                <SkeletonTile>
                    <Skeleton className="h-4 w-1/3" />
                    <Skeleton className="h-24" />
                    <div className="flex gap-2">
                        <Skeleton className="h-8 w-20" />
                        <Skeleton className="h-8 w-20" />
                    </div>
                </SkeletonTile>
                <SkeletonTile>
                    <div className="flex items-center gap-3">
                        <Skeleton className="size-12 shrink-0 rounded-full" />
                        <div className="grow space-y-2">
                            <Skeleton className="h-4 w-3/4" />
                            <Skeleton className="h-4 w-1/2" />
                        </div>
                    </div>
                </SkeletonTile>
                <SkeletonTile>
                    <div className="flex items-center justify-between">
                        <Skeleton className="h-4 w-1/4" />
                        <Skeleton className="h-5 w-12 rounded-full" />
                    </div>
                    <Skeleton className="h-10" />
                </SkeletonTile>
            </ShowcaseGroup>
        </>
    )
}

function PlainCard() {
    // Leaves the card's own colours as they are, for comparison with the tinted card beside it.
    // The footer puts its text and its button at opposite ends.
    return (
        <Card>
            <CardHeader>
                <CardTitle className="font-bold">{FILLER.title}</CardTitle>
                <CardDescription>{FILLER.shortSentence}</CardDescription>
            </CardHeader>
            <CardContent className="text-muted-highlight text-sm">{FILLER.paragraph}</CardContent>
            <CardFooter className="justify-between">
                <span className="text-muted text-sm">Lorem ipsum</span>
                <Button intent="primary-subtle" size="xs">
                    Lorem
                </Button>
            </CardFooter>
        </Card>
    )
}

function TintedCard() {
    // Tints the card through classes alone: the brand colour at 8% opacity for the background and
    // at 30% for the border, so the border stands out from the surface. Title and description get
    // lighter brand shades to match, while the content keeps the same text colour as in PlainCard.
    return (
        <Card className="border-brand-500/30 bg-brand-500/8">
            <CardHeader>
                <CardTitle className="text-brand-200">{FILLER.title}</CardTitle>
                <CardDescription className="text-brand-300">{FILLER.shortSentence}</CardDescription>
            </CardHeader>
            <CardContent className="text-muted-highlight text-sm">{FILLER.paragraph}</CardContent>
            <CardFooter className="justify-end gap-2">
                <Button intent="gray-basic" size="xs">
                    Lorem
                </Button>
                <Button intent="primary" size="xs">
                    Lorem
                </Button>
            </CardFooter>
        </Card>
    )
}

/**
 * The frame around a group of skeletons. It also sets the vertical gap between its direct
 * children, so they need no margins. Elements that belong on one line must therefore be wrapped in
 * a flex row, as the callers do.
 */
function SkeletonTile({ children }: { children: ReactNode }) {
    return <div className="space-y-3 rounded-xl border p-4">{children}</div>
}
