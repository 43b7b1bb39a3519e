/*
 * Leads the user through the setup steps and sends the collected values to the server at the end.
 * A single form spans all steps, so it can be validated and sent as a whole, and errors lead back
 * to the step that they belong to. `useLaunch` sends the values, goes to the home page and stores
 * the status that the server returns. Its flags decide whether the loading screen, the form or
 * nothing is visible.
 */
import { useEffect, useRef, useState } from "react"
import { useGettingStarted } from "@/core/api/settings"
import { useRouter } from "@/core/navigation/router"
import type { ServerStatus } from "@/core/records/server-status"
import { useSetServerStatus } from "@/core/state/server-status"
import { buildGettingStartedPayload, type GettingStartedFormValues } from "@/core/state/settings-form"
import { gettingStartedFormSchema } from "@/core/state/settings-form-schema"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { withExistingDirectories } from "@/ui/form/directory-check"
import { Form } from "@/ui/form/form"
import { ContentSwap } from "@/ui/layout/content-swap"
import { WizardBackground } from "./wizard-background"
import { getWizardInitialValues } from "./wizard-initial-values"
import { WizardNavigation } from "./wizard-navigation"
import { WizardStepIndicator } from "./wizard-step-indicator"
import { WizardStepSlide } from "./wizard-step-slide"
import { findInvalidStep, SETUP_WIZARD_STEPS } from "./wizard-steps"

/**
 * Extends the form's own schema by a check that the library folder exists. The form receives it
 * separately, for submitting.
 */
const launchSchema = withExistingDirectories(gettingStartedFormSchema, ["libraryPath"])

/** Sets up a server that has no settings yet. */
export function GettingStartedWizard({ status }: { status: ServerStatus }) {
    const { launch, isLaunching, isLaunched, hasFailed } = useLaunch()
    // One state holds both values, so that a step and the direction of its slide change in the
    // same render. The direction is 1 for a later step, -1 for an earlier one and 0 at the start.
    const [{ step, direction }, setPosition] = useState({ step: 0, direction: 0 })

    function goTo(target: number): void {
        // Going from step 1 to 3 gives the direction 1, and from 1 to 0 gives -1. A move to the
        // current step changes nothing.
        if (target !== step) setPosition({ step: target, direction: target > step ? 1 : -1 })
    }

    function submit(values: GettingStartedFormValues): void {
        // Enter can submit the form on an earlier step too, so only the last step launches.
        if (step === SETUP_WIZARD_STEPS.length - 1) launch(values)
        else goTo(step + 1)
    }

    // After a failed launch, restore the focus, which the form lost while it was hidden.
    const form = useRef<HTMLFormElement>(null)
    useEffect(() => {
        // Effects run after the render that shows the form again, which matters because a hidden
        // button can't take the focus.
        if (hasFailed) form.current?.querySelector<HTMLElement>("[type=submit]")?.focus()
    }, [hasFailed])

    // Keeps the wizard from reappearing after a successful launch, even if it's still mounted.
    if (isLaunched) return null
    return (
        <>
            {isLaunching && <LoadingScreen />}
            {/* Hide the form instead of unmounting it, so that the user's input is kept if the launch fails. */}
            <div hidden={isLaunching} className="fixed inset-0">
                <WizardBackground />
                <Form
                    schema={gettingStartedFormSchema}
                    submitSchema={launchSchema}
                    defaultValues={getWizardInitialValues(status.os)}
                    onSubmit={submit}
                    onError={(errors) => goTo(findInvalidStep(errors) ?? step)}
                    formRef={form}
                    className="h-full"
                    stackClass="relative flex h-full flex-col space-y-0"
                >
                    <div className="min-h-0 grow overflow-y-auto sm:[scrollbar-gutter:stable_both-edges]">
                        <div className="mx-auto max-w-3xl space-y-8 px-gutter pt-12 pb-8 lg:pt-16">
                            <WizardStepIndicator current={step} onStepClick={goTo} />
                            <ContentSwap current={step}>
                                {(shown) => {
                                    // Use `shown` instead of `step`, because the two can differ
                                    // while an animated change is still running.
                                    const Content = SETUP_WIZARD_STEPS[shown]?.Content
                                    return (
                                        <WizardStepSlide direction={direction}>
                                            {Content && <Content status={status} />}
                                        </WizardStepSlide>
                                    )
                                }}
                            </ContentSwap>
                        </div>
                    </div>
                    <WizardNavigation current={step} onMove={goTo} />
                </Form>
            </div>
        </>
    )
}

function useLaunch() {
    const setServerStatus = useSetServerStatus()
    const { push } = useRouter()
    // Use the hook's callback instead of one passed to `mutate`, which wouldn't run if the new status has unmounted the
    // wizard.
    const { mutate, data, isPending, isError } = useGettingStarted((status) => {
        // A reply without settings leaves the status as it is. `isLaunched` applies the same
        // condition, so the form then becomes visible again.
        if (status?.settings) setServerStatus(status)
    })

    // The form's values aren't sent as they are: `buildGettingStartedPayload` first turns them
    // into the structure that the server expects.
    function launch(values: GettingStartedFormValues): void {
        mutate(buildGettingStartedPayload(values))
        // Navigate now, while `ServerDataWrapper` hides all pages. Later, the previous page would be visible for a
        // moment.
        push("/")
    }
    return { launch, isLaunching: isPending, isLaunched: !!data?.settings, hasFailed: isError }
}
