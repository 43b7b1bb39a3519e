/*
 * Shows alerts, toasts, badges and tabs in several variants, filled with placeholder texts.
 * FeedbackSection lays out four groups and leaves the last three to local components. Most alerts
 * and badges are drawn from the intent and size lists, so a new entry there is enough to show
 * another variant. Toasts are created only by a click on their button. The one React state here is
 * in ClosableBadges, which keeps the texts of the badges that are left.
 */
import { useState } from "react"
import { toast } from "@/core/browser/toast"
import { Alert } from "@/ui/feedback/alert"
import { Badge } from "@/ui/feedback/badge"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { Separator } from "@/ui/layout/separator"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { FILLER } from "@/ui/showcase/filler-copy"
import { ShowcaseGroup } from "@/ui/showcase/showcase-section"

const ALERT_INTENTS = [
    "info",
    "success",
    "warning",
    "alert",
    "info-basic",
    "success-basic",
    "warning-basic",
    "alert-basic",
] as const

const BADGE_INTENTS = ["gray", "primary", "success", "warning", "alert", "blue", "indigo", "info", "white"] as const
const SOLID_BADGE_INTENTS = [
    "primary-solid",
    "success-solid",
    "warning-solid",
    "alert-solid",
    "info-solid",
    "gray-solid",
] as const
const BADGE_SIZES = ["sm", "md", "lg", "xl"] as const
/**
 * Both the initial state and the reset value of ClosableBadges. A text is also the React key of
 * its badge and decides what is removed, so the texts must differ. Don't change the array in
 * place, or a reset couldn't bring all badges back.
 */
const CLOSABLE_BADGES = ["Lorem", "Ipsum", "Dolor"]

const ROW = "flex flex-wrap items-center gap-2"
/**
 * Resets weight, case and letter spacing for the captions of groups nested in another group.
 */
const ROW_CAPTION = "font-normal normal-case tracking-normal"

export function FeedbackSection() {
    // The first two alerts have just a title or just a description. In the list, only "alert" and
    // "alert-basic" pass the startsWith check and get an onClose; the other six intents get
    // undefined.
    return (
        <>
            <ShowcaseGroup className="grid gap-3 md:grid-cols-2">
                <Alert intent="info" title={FILLER.shortSentence} />
                <Alert intent="info" description={FILLER.longSentence} />
                {ALERT_INTENTS.map((intent) => (
                    <Alert
                        key={intent}
                        intent={intent}
                        title={FILLER.title}
                        description={FILLER.longSentence}
                        onClose={intent.startsWith("alert") ? () => console.log("Closed alert") : undefined}
                    />
                ))}
            </ShowcaseGroup>
            <Separator />
            <ShowcaseGroup className={ROW}>
                <ToastButtons />
            </ShowcaseGroup>
            <Separator />
            <ShowcaseGroup className="space-y-5">
                <Badges />
            </ShowcaseGroup>
            <Separator />
            <ShowcaseGroup>
                <FramedTabs />
            </ShowcaseGroup>
        </>
    )
}

function ToastButtons() {
    const text = FILLER.shortSentence
    const details = { description: FILLER.longSentence }
    // The info and warning toasts add a description to the short text. The last button's toast has
    // an action, which shows the same text in a new toast without an action, so the chain ends
    // there.
    return (
        <>
            <Button intent="primary-basic" onClick={() => toast(text)}>
                Lorem
            </Button>
            <Button intent="primary-subtle" onClick={() => toast.info(text, details)}>
                Lorem
            </Button>
            <Button intent="success" onClick={() => toast.success(text)}>
                Lorem
            </Button>
            <Button intent="warning" onClick={() => toast.warning(text, details)}>
                Lorem
            </Button>
            <Button intent="alert" onClick={() => toast.error(text)}>
                Lorem
            </Button>
            <Button
                intent="gray-outline"
                onClick={() => toast(text, { action: { label: "Lorem", onClick: () => toast(text) } })}
            >
                Lorem
            </Button>
        </>
    )
}

function Badges() {
    // The closable badges share the row of the sizes. ClosableBadges returns them without a
    // wrapper element, so they can wrap like the other badges of that row.
    return (
        <>
            <ShowcaseGroup captionClass={ROW_CAPTION} className={ROW}>
                {BADGE_INTENTS.map((intent) => (
                    <Badge key={intent} intent={intent}>
                        Lorem
                    </Badge>
                ))}
            </ShowcaseGroup>
            <ShowcaseGroup captionClass={ROW_CAPTION} className={ROW}>
                {SOLID_BADGE_INTENTS.map((intent) => (
                    <Badge key={intent} intent={intent}>
                        Lorem
                    </Badge>
                ))}
            </ShowcaseGroup>
            <ShowcaseGroup captionClass={ROW_CAPTION} className={ROW}>
                {BADGE_SIZES.map((size) => (
                    <Badge key={size} intent="primary" size={size}>
                        Lorem
                    </Badge>
                ))}
                <Separator orientation="vertical" className="mx-1 h-6" />
                <ClosableBadges />
            </ShowcaseGroup>
        </>
    )
}

function ClosableBadges() {
    const [texts, setTexts] = useState(CLOSABLE_BADGES)
    // With no badges left, a button takes their place. It puts the constant list back, and the
    // badges then replace the button.
    if (!texts.length) {
        return (
            <Button intent="gray-outline" size="xs" onClick={() => setTexts(CLOSABLE_BADGES)}>
                Lorem
            </Button>
        )
    }
    // The updater form works on the latest list, so two badges closed before the next render are
    // both removed. Closing "Ipsum" first leaves "Lorem" and "Dolor".
    return texts.map((text) => (
        <Badge
            key={text}
            intent="warning"
            isClosable
            onClose={() => setTexts((current) => current.filter((other) => other !== text))}
        >
            {text}
        </Badge>
    ))
}

function FramedTabs() {
    // No selected value is passed in, just "tab1" as the one to start with. A trigger and its
    // content belong together by their value, so rename both at once. The inherited radii carry
    // the frame's rounded corners on to the list and the first trigger, so the radius is set just
    // once, on Tabs.
    return (
        <Tabs
            defaultValue="tab1"
            className="rounded-xl border"
            triggerClass="rounded-none first:rounded-tl-[inherit] md:flex-none"
            contentClass="min-h-[100px] space-y-3 p-4 text-sm"
        >
            <TabsList className="justify-start rounded-t-[inherit] rounded-b-none border-0 border-b bg-subtle p-0">
                <TabsTrigger value="tab1">Lorem</TabsTrigger>
                <TabsTrigger value="tab2">Ipsum</TabsTrigger>
                <TabsTrigger value="tab3">Dolor</TabsTrigger>
            </TabsList>
            <TabsContent value="tab1">
                <p className="font-bold">{FILLER.title}</p>
                <p className="text-muted-highlight">{FILLER.longSentence}</p>
            </TabsContent>
            <TabsContent value="tab2">
                <p className="font-bold">{FILLER.title}</p>
                <TextInput size="sm" label={FILLER.title} placeholder={FILLER.placeholder} />
            </TabsContent>
            <TabsContent value="tab3">
                <p className="font-bold">{FILLER.title}</p>
                <pre className="whitespace-pre-wrap rounded-md bg-subtle p-3 font-mono text-muted-highlight text-xs">
                    {FILLER.longSentence}
                </pre>
            </TabsContent>
        </Tabs>
    )
}
