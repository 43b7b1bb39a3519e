/*
 * Displays a user's own score and the audience's mean score as colored badges, both given on a
 * scale up to 100 and shown divided by ten. Both badges take their color from one table through
 * scoreColorClass, which has a set of classes for each kind. AudienceScore additionally reads the
 * user's settings and can put its badge inside a disclosure.
 */
import { Eye, Star, ThumbsUp } from "lucide-react"
import type { ComponentProps } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { Badge } from "@/ui/feedback/badge"
import { IconButton } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { Disclosure, DisclosureContent, DisclosureItem, DisclosureTrigger } from "@/ui/layout/disclosure"
import { Tooltip } from "@/ui/overlays/tooltip"

/** Sorted from best to worst. Scores range from 0 to 100. */
const SCORE_COLORS = [
    { from: 82, audience: "bg-black/40 text-indigo-300", user: "bg-indigo-600/80 text-white" },
    { from: 70, audience: "bg-black/40 text-audience-score-700", user: "bg-green-600/90 text-white" },
    { from: 60, audience: "bg-black/40 text-audience-score-600", user: "bg-lime-600/90" },
    { from: 40, audience: "bg-black/40 text-audience-score-500", user: "bg-amber-700/90" },
    { from: Number.NEGATIVE_INFINITY, audience: "bg-black/40 text-audience-score-300", user: "bg-red-600/90" },
]

/**
 * From here the star is filled. The color is already the same from 82, so only the star sets these
 * scores apart.
 */
const MASTERPIECE_FROM = 90

/**
 * Takes the first row whose from is reached, so the table has to stay sorted downwards. A score of
 * 75 misses 82 but reaches 70 and gets the second row. The last row catches every lower number,
 * and the empty string is left for NaN, which fails each comparison.
 */
export function scoreColorClass(score: number, kind: "audience" | "user"): string {
    return SCORE_COLORS.find(({ from }) => score >= from)?.[kind] ?? ""
}

/** The user's score, out of 10. */
export function UserScore({ score, className, ...rest }: ComponentProps<typeof Badge> & { score?: number | null }) {
    // 0 counts as no score, like null, and shows no badge.
    if (!score) return null
    return (
        <Badge
            intent="unstyled"
            size="lg"
            leftIcon={
                <Star aria-hidden="true" className={cn("size-3.5", score >= MASTERPIECE_FROM && "fill-current")} />
            }
            {...rest}
            className={cn("gap-1 border-transparent text-white", scoreColorClass(score, "user"), className)}
        >
            {score / 10}
        </Badge>
    )
}

export interface AudienceScoreProps {
    meanScore?: number | null
    badgeClass?: string
}

/** The audience's mean score, out of 10. If the user has chosen to hide it, a button reveals the score. */
export function AudienceScore({ meanScore, badgeClass }: AudienceScoreProps) {
    // Settings that haven't loaded count as not hiding the score.
    const hidesScore = useServerStatus()?.settings?.anilist?.hideAudienceScore === true
    if (!meanScore) return null

    const badge = (
        <Badge
            data-media-entry-audience-score
            intent="unstyled"
            size="lg"
            leftIcon={<ThumbsUp aria-hidden="true" />}
            className={cn("border-transparent", scoreColorClass(meanScore, "audience"), badgeClass)}
        >
            {meanScore / 10}
        </Badge>
    )
    // The same badge is used in both cases, so a revealed score looks just like one that was never
    // hidden.
    if (!hidesScore) return badge
    return (
        <Disclosure
            type="single"
            collapsible
            data-media-entry-audience-score-disclosure
            itemClass="flex items-center gap-1"
        >
            <DisclosureItem value="score">
                <Tooltip
                    side="right"
                    trigger={
                        <DisclosureTrigger>
                            <IconButton
                                data-media-entry-audience-score-disclosure-trigger
                                aria-label="Show audience score"
                                intent="gray-basic"
                                size="sm"
                                icon={<Eye />}
                            />
                        </DisclosureTrigger>
                    }
                >
                    Show audience score
                </Tooltip>
                <DisclosureContent>{badge}</DisclosureContent>
            </DisclosureItem>
        </Disclosure>
    )
}
