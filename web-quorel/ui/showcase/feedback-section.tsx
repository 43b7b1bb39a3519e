import { Fragment, useState } from "react"
import { toast } from "@/core/browser/toast"
import { Alert, type AlertProps } from "@/ui/feedback/alert"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { Separator } from "@/ui/layout/separator"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { FILLER } from "@/ui/showcase/filler-copy"
import { ShowcaseCaption, ShowcaseGroup } from "@/ui/showcase/showcase-section"

const DETAILED = { title: FILLER.title, description: FILLER.longSentence }
const CLOSABLE = { ...DETAILED, onClose: () => console.log("Closed alert") }

const ALERTS: AlertProps[] = [
    { intent: "info", title: FILLER.shortSentence },
    { intent: "info", description: FILLER.longSentence },
    { intent: "info", ...DETAILED },
    { intent: "success", ...DETAILED },
    { intent: "warning", ...DETAILED },
    { intent: "alert", ...CLOSABLE },
    { intent: "info-basic", ...DETAILED },
    { intent: "success-basic", ...DETAILED },
    { intent: "warning-basic", ...DETAILED },
    { intent: "alert-basic", ...CLOSABLE },
]

const described = { description: FILLER.longSentence }

const TOASTS: { intent: ButtonProps["intent"]; raise: () => void }[] = [
    { intent: "primary-basic", raise: () => toast(FILLER.shortSentence) },
    { intent: "primary-subtle", raise: () => toast.info(FILLER.shortSentence, described) },
    { intent: "success", raise: () => toast.success(FILLER.shortSentence) },
    { intent: "warning", raise: () => toast.warning(FILLER.shortSentence, described) },
    { intent: "alert", raise: () => toast.error(FILLER.shortSentence) },
    {
        intent: "gray-outline",
        raise: () =>
            toast(FILLER.shortSentence, { action: { label: "Lorem", onClick: () => toast(FILLER.shortSentence) } }),
    },
]

const BADGE_ROWS: BadgeProps["intent"][][] = [
    ["gray", "primary", "success", "warning", "alert", "blue", "indigo", "info", "white"],
    ["primary-solid", "success-solid", "warning-solid", "alert-solid", "info-solid", "gray-solid"],
]
const BADGE_ROW = "flex flex-wrap items-center gap-2"
const CLOSABLE_BADGES = FILLER.labels.slice(0, 3)

export function FeedbackSection() {
    return (
        <>
            <ShowcaseGroup className="grid gap-3 md:grid-cols-2">
                {ALERTS.map((alert, index) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: the list is constant
                    <Alert key={index} {...alert} />
                ))}
            </ShowcaseGroup>
            <Separator />
            <ShowcaseGroup className="flex flex-wrap gap-2">
                {TOASTS.map(({ intent, raise }) => (
                    <Button key={intent} intent={intent} onClick={raise}>
                        Lorem
                    </Button>
                ))}
            </ShowcaseGroup>
            <Separator />
            <Badges />
            <Separator />
            <ShowcaseGroup>
                <FramedTabs />
            </ShowcaseGroup>
        </>
    )
}

function Badges() {
    return <ShowcaseGroup className="space-y-4">{null}</ShowcaseGroup>
}

function FramedTabs() {
    return null
}
